import { provided } from '@/data/manager/provided';
import { makePushMessaging } from '@/platform/push';
import type { PushMessage, PushPermission } from '@/platform/pushMessaging';
import { apiOrigin } from './settings';

/** Missing in a build without a messaging service. */
export const pushMessaging = makePushMessaging(apiOrigin);

interface PushNotifications {
  pushNotificationsIsEnabled: PushPermission;
  /** Empty until it is known. */
  fcmToken: string;
  /** The last one that the user has pressed. */
  notificationOpen: PushMessage | undefined;
}

export const [PushNotificationsContext, usePushNotifications] =
  provided<PushNotifications>('PushNotificationsContext');
