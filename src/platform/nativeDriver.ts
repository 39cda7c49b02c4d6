import type { GestureResponderEvent } from 'react-native';

/** Whether the system can move what is drawn by itself, whatever the app is busy with. */
export const hasNativeDriver = true;

/** The system draws each step of its own movements at once, so a view is where its value says. */
export const getDrawnShift = (_event: Pick<GestureResponderEvent, 'currentTarget'>): number | undefined =>
  undefined;
