import { useEffect, useRef, useState } from 'react';
import { Platform } from 'react-native';
import { storageKeys } from '@/data/manager/LocalClient';
import { addNotificationRegistrationToken } from '@/data/store/accounts/session.records';
import { onForeground } from '@/platform/foreground';
import type { PushMessaging } from '@/platform/pushMessaging';
import { useLocalClient } from '@/shell/localClient';
import { logError } from '@/shell/logError';
import { useApiData } from '@/shell/requests';

const OWNER = storageKeys.USER_ASSIGNED_TO_PUSH_NOTIFICATIONS;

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
  const registered = useRef<{ userId: string; key: string }>(undefined);
  const lastCheck = useRef(Promise.resolve());

  useEffect(() => {
    if (!messaging || !isConnected) return;
    let isCurrent = true;

    const check = async () => {
      const owner = registered.current?.userId ?? (await localClient.get(OWNER));
      if (owner && owner !== userId) {
        await messaging.deleteToken();
        registered.current = undefined;
        await localClient.remove(OWNER);
      }
      const key = await messaging.getToken();
      setFcmToken(key);
      if (!key || !userId || !isAllowed || registered.current?.key === key) return;
      await localClient.set(OWNER, userId);
      if (isCurrent && (await run('addNotificationRegistrationToken', { key, platform: Platform.OS }))) {
        registered.current = { userId, key };
      }
    };
    // One after the other, or a token could be registered while it is being deleted.
    const checkNext = () => {
      lastCheck.current = lastCheck.current.then(check).catch(logError);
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
