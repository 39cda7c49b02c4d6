import { View, type ViewProps } from 'react-native';

/** Content that something else may lie over: neither keys nor assistive technology reach it then. */
export const Coverable = ({ isCovered, ...props }: ViewProps & { isCovered: boolean }) => {
  // Only browsers know `inert`.
  const covered = { 'aria-hidden': isCovered, inert: isCovered };
  return <View {...covered} {...props} />;
};
