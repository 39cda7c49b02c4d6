import { hideAsync, preventAutoHideAsync } from 'expo-splash-screen';

/** The system's picture over the starting app. It stays until it is hidden; hiding it again does nothing. */
export const launchSplash = {
  keep: () => void preventAutoHideAsync().catch(() => undefined),
  hide: () => void hideAsync().catch(() => undefined),
};
