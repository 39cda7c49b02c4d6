import { getApps } from '@react-native-firebase/app';
import * as remote from '@react-native-firebase/messaging';
import * as local from 'expo-notifications';
import { Platform } from 'react-native';
import type { MakePushMessaging, PushMessage, PushPermission } from './pushMessaging';

/** `firebase.json` names it too, for the messages that the system shows. */
const CHANNEL = 'buzzChannel';
const COLOR = '#2FD0D0';
const isAndroid = Platform.OS === 'android';

const isConfigured = () => getApps().length > 0;

const permissionOf = ({ granted, status, ios }: local.NotificationPermissionsStatus): PushPermission => {
  if (ios?.status === local.IosAuthorizationStatus.PROVISIONAL) return 'PROVISIONAL';
  if (granted) return 'AUTHORIZED';
  return status === 'denied' ? 'DENIED' : 'NOT_DETERMINED';
};

const messageOf = ({ messageId, notification, data = {} }: remote.RemoteMessage): PushMessage => ({
  id: messageId,
  title: notification?.title,
  subtitle: notification?.ios?.subtitle,
  body: notification?.body,
  data,
});

/** Presses on the service's own notifications are reported here as well; those come through the messaging package. */
const ownMessageOf = (response: local.NotificationResponse | null): PushMessage | undefined => {
  if (!response) return undefined;
  const { identifier, content } = response.notification.request;
  if (content.data?.fromForeground !== 'true') return undefined;
  return {
    id: identifier,
    title: content.title ?? undefined,
    body: content.body ?? undefined,
    data: content.data,
  };
};

/** Before the root view is registered: a message may wake the app without it. */
export const handleBackgroundMessages = () => {
  if (!isConfigured()) return;
  remote.setBackgroundMessageHandler(remote.getMessaging(), async (message) => {
    if (__DEV__) console.log('Message handled in the background!', message);
  });
};

export const makePushMessaging: MakePushMessaging = () => {
  if (!isConfigured()) return undefined;
  const messaging = remote.getMessaging();
  local.setNotificationHandler({
    handleNotification: async () => ({
      shouldShowBanner: true,
      shouldShowList: true,
      shouldPlaySound: true,
      shouldSetBadge: false,
    }),
  });

  return {
    getPermission: async () => permissionOf(await local.getPermissionsAsync()),
    requestPermission: async () => permissionOf(await local.requestPermissionsAsync()),
    createChannel: async () => {
      if (!isAndroid) return;
      await local.setNotificationChannelAsync(CHANNEL, {
        name: 'Buzzs',
        description: 'Buzz notification',
        enableLights: true,
        enableVibrate: true,
        showBadge: true,
        importance: local.AndroidImportance.HIGH,
        lockscreenVisibility: local.AndroidNotificationVisibility.PRIVATE,
      });
    },

    isRegistered: () => remote.isDeviceRegisteredForRemoteMessages(messaging),
    getToken: async () => {
      if (!remote.isDeviceRegisteredForRemoteMessages(messaging)) {
        await remote.registerDeviceForRemoteMessages(messaging);
      }
      // Apple's token comes first. It may come late, and on a simulator never.
      if (!isAndroid && !(await remote.getAPNSToken(messaging))) return '';
      return remote.getToken(messaging);
    },
    deleteToken: async () => {
      await Promise.all([remote.deleteToken(messaging), local.dismissAllNotificationsAsync()]);
    },
    onTokenRefresh: (listener) => remote.onTokenRefresh(messaging, () => listener()),

    onMessage: (listener) => remote.onMessage(messaging, (message) => listener(messageOf(message))),
    show: async ({ title, subtitle, body, data }) => {
      // On iOS the handler above has shown it already.
      if (!isAndroid) return;
      const priority = local.AndroidNotificationPriority.HIGH;
      await local.scheduleNotificationAsync({
        content: { title, subtitle, body, data: { ...data, fromForeground: 'true' }, color: COLOR, priority },
        trigger: { channelId: CHANNEL },
      });
    },

    getOpeningMessage: async () => {
      const message = await remote.getInitialNotification(messaging);
      return message ? messageOf(message) : ownMessageOf(local.getLastNotificationResponse());
    },
    onOpened: (listener) => {
      const stopRemote = remote.onNotificationOpenedApp(messaging, (message) => listener(messageOf(message)));
      const presses = local.addNotificationResponseReceivedListener((response) => {
        const message = ownMessageOf(response);
        if (message) listener(message);
      });
      return () => {
        stopRemote();
        presses.remove();
      };
    },
  };
};
