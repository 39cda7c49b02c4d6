import { BackHandler } from 'react-native';

/** The back button of Android. The listener registered last is asked first; one that returns true takes the press. */
export const onBackPress = (listener: () => boolean) => {
  const subscription = BackHandler.addEventListener('hardwareBackPress', listener);
  return () => subscription.remove();
};
