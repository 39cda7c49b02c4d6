import { setBadgeCountAsync } from 'expo-notifications';

/** The number on the app's icon; 0 takes it away. Some phones show none. */
export const setAppIconBadge = (count: number) => void setBadgeCountAsync(count).catch(() => undefined);
