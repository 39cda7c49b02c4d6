import { useEffect, useEffectEvent } from 'react';
import { onBackPress } from '@/platform/backButton';

/** Gives the back button of Android, and Escape, another meaning, as long as the view is there and wants it. */
export const useBackPress = (goBack: () => void, isActive = true) => {
  const takePress = useEffectEvent(() => {
    goBack();
    return true;
  });
  useEffect(() => (isActive ? onBackPress(() => takePress()) : undefined), [isActive]);
};
