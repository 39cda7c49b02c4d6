import { initialWindowMetrics } from 'react-native-safe-area-context';

const insets = initialWindowMetrics?.insets;

// What the system draws over the top and the bottom of the window, as measured at the start.
export const topInset = insets?.top ?? 0;
export const bottomInset = insets?.bottom ?? 0;
