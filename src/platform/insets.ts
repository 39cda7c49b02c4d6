import { initialWindowMetrics } from 'react-native-safe-area-context';

/** What the system draws over the bottom of the window, as measured at the start. */
export const bottomInset = initialWindowMetrics?.insets.bottom ?? 0;
