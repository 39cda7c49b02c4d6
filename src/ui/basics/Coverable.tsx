import type { ComponentProps } from 'react';
import { View } from 'react-native';

/** Content that something else may lie over: neither keys nor assistive technology reach it then. */
export const Coverable = ({ isCovered, ...props }: ComponentProps<typeof View> & { isCovered: boolean }) => {
  // Only browsers know `inert`.
  const covered = { 'aria-hidden': isCovered, inert: isCovered };
  return <View {...covered} {...props} />;
};
