import { useEffect, useState } from 'react';
import { Platform } from 'react-native';
import { storageKeys } from '@/data/manager/LocalClient';
import { addNotificationRegistrationToken } from '@/data/store/accounts/session.records';
import { onForeground } from '@/platform/foreground';
import type { PushMessaging } from '@/platform/pushMessaging';
import { useLocalClient } from '@/shell/localClient';
import { logError } from '@/shell/logError';
import { useApiData } from '@/shell/requests';

const OWNER = storageKeys.USER_ASSIGNED_TO_PUSH_NOTIFICATIONS;

interface Progress {
  registered?: { userId: string; key: string };
  lastCheck: Promise<void>;
}

/** For the life of the process: a reload draws everything anew, and the service still knows the token. */
const progressOf = new WeakMap<PushMessaging, Progress>();

/**
 * Tells the service where this user's buzzes go. No request takes that back, so a token is deleted when its user has
 * gone, also while the app was closed: the next person would see those buzzes.
 */
export const usePushToken = (
  messaging: PushMessaging | undefined,
  userId: string | null,
  isAllowed: boolean,
) => {
  const localClient = useLocalClient();
  const { run, isConnected } = useApiData({
    modifiers: [addNotificationRegistrationToken],
    isInBackground: true,
  });
  const [fcmToken, setFcmToken] = useState('');

  useEffect(() => {
    if (!messaging || !isConnected) return;
    const progress = progressOf.get(messaging) ?? { lastCheck: Promise.resolve() };
    progressOf.set(messaging, progress);
    let isCurrent = true;

    const check = async () => {
      const owner = progress.registered?.userId ?? (await localClient.get(OWNER));
      if (owner && owner !== userId) {
        await messaging.deleteToken();
        progress.registered = undefined;
        await localClient.remove(OWNER);
      }
      const key = await messaging.getToken();
      setFcmToken(key);
      if (!key || !userId || !isAllowed || progress.registered?.key === key) return;
      await localClient.set(OWNER, userId);
      if (isCurrent && (await run('addNotificationRegistrationToken', { key, platform: Platform.OS }))) {
        progress.registered = { userId, key };
      }
    };
    // One after the other, or a token could be registered while it is being deleted.
    const checkNext = () => {
      progress.lastCheck = progress.lastCheck.then(check).catch(logError);
    };

    checkNext();
    const stops = [messaging.onTokenRefresh(checkNext), onForeground(checkNext)];
    return () => {
      isCurrent = false;
      for (const stop of stops) stop();
    };
  }, [messaging, userId, isAllowed, isConnected, localClient, run]);

  return fcmToken;
};
