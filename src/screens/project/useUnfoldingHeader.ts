import { useEffect, useRef, useState } from 'react';
import { Animated } from 'react-native';
import { layoutSizes } from '@/ui/theme';
import type { Panel } from './ProjectActions';

const { HEADER_HEIGHT, EXTENDED_HEADER_HEIGHT } = layoutSizes;

/** The header of a project, which shows more when it unfolds, and the panel that is opened from there. */
export const useUnfoldingHeader = () => {
  const [isUnfolded, setIsUnfolded] = useState(false);
  const [openPanel, setOpenPanel] = useState<Panel | null>(null);
  const height = useRef(new Animated.Value(HEADER_HEIGHT)).current;

  useEffect(() => {
    const toValue = isUnfolded ? EXTENDED_HEADER_HEIGHT : HEADER_HEIGHT;
    // Heights are out of reach of the system's own animations.
    const slide = Animated.timing(height, { toValue, duration: 200, useNativeDriver: false });
    slide.start();
    return () => slide.stop();
  }, [isUnfolded, height]);

  const fold = () => {
    setOpenPanel(null);
    setIsUnfolded(false);
  };
  return { height, isUnfolded, openPanel, setOpenPanel, fold, unfold: () => setIsUnfolded(true) };
};
