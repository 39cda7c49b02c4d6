import { useEffect, useState } from 'react';
import { onForeground } from '@/platform/foreground';
import type { PushMessaging, PushPermission } from '@/platform/pushMessaging';
import { logError } from '@/shell/logError';

/** Asks at the start, and looks again on each return: the user may have been to the phone's settings. */
export const usePushPermission = (messaging: PushMessaging | undefined) => {
  const [permission, setPermission] = useState<PushPermission>('NOT_DETERMINED');

  useEffect(() => {
    if (!messaging) return;
    const ask = async () => {
      const present = await messaging.getPermission();
      setPermission(present);
      if (present === 'NOT_DETERMINED' || present === 'DENIED')
        setPermission(await messaging.requestPermission());
    };
    // Android asks nothing for an app without a channel.
    messaging.createChannel().catch(logError).then(ask).catch(logError);
    return onForeground(() => void messaging.getPermission().then(setPermission, logError));
  }, [messaging]);

  return permission;
};
