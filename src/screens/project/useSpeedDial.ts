import { useEffect, useRef, useState } from 'react';
import { Animated } from 'react-native';
import { useBackPress } from '@/shell/useBackPress';
import { moveTo } from '@/ui/basics/motion';

const SLIDE_DURATION = 250;
/** The item that was pressed stays long enough to be seen. */
const CLOSE_DELAY = 200;

/** Whether the items are out, and how far they have come, from 0 to 1. */
export const useSpeedDial = () => {
  const [isOpen, setIsOpen] = useState(false);
  const [areItemsDrawn, setAreItemsDrawn] = useState(false);
  const progress = useRef(new Animated.Value(0)).current;
  const closing = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => {
    if (isOpen) setAreItemsDrawn(true);
    const slide = moveTo(progress, isOpen ? 1 : 0, { duration: SLIDE_DURATION });
    slide.start(({ finished }) => finished && !isOpen && setAreItemsDrawn(false));
    return () => slide.stop();
  }, [isOpen, progress]);
  useEffect(() => () => clearTimeout(closing.current), []);
  useBackPress(() => setIsOpen(false), isOpen);

  return {
    isOpen,
    setIsOpen,
    areItemsDrawn,
    progress,
    closeSoon: () => {
      closing.current = setTimeout(() => setIsOpen(false), CLOSE_DELAY);
    },
  };
};

export type SpeedDial = ReturnType<typeof useSpeedDial>;
