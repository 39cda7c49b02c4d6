import { StatusBar } from 'react-native';

/**
 * Keeps the system's clock and signs readable on what a frame draws under them. The frame that came last decides, so
 * this stands before the frame's children: one of them may be a window.
 */
export const StatusBarOver = ({ isLight }: { isLight: boolean }) => (
  <StatusBar barStyle={isLight ? 'dark-content' : 'light-content'} />
);
