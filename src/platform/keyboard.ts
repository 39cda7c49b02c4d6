import { useSyncExternalStore } from 'react';
import { Keyboard } from 'react-native';

const subscribe = (listener: () => void) => {
  const subscriptions = [
    Keyboard.addListener('keyboardDidShow', listener),
    Keyboard.addListener('keyboardDidHide', listener),
  ];
  return () => {
    for (const subscription of subscriptions) subscription.remove();
  };
};

/** Whether a keyboard takes a part of the screen. */
export const useIsKeyboardOpen = () => useSyncExternalStore(subscribe, () => Keyboard.isVisible());
