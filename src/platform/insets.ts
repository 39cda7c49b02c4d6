import { Platform } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';

const insets = initialWindowMetrics?.insets;

/** What the system draws over the bottom of the window, as measured at the start. */
export const bottomInset = insets?.bottom ?? 0;

/** The height of Android's status bar, which lies over the window. The layout knows that of iOS. */
export const statusBarInset = Platform.OS === 'android' ? (insets?.top ?? 0) : 0;
