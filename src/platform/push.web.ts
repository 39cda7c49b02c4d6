// The local service plays the messaging service, for a page that has been allowed to show notifications.
import { isLoopback } from './isLoopback';
import type { MakePushMessaging, PushMessage, PushPermission } from './pushMessaging';
import { randomUUID } from './uuid';

const TOKEN_ENTRY = 'pushToken';

const permissions: Record<NotificationPermission, PushPermission> = {
  default: 'NOT_DETERMINED',
  denied: 'DENIED',
  granted: 'AUTHORIZED',
};

const createListeners = () => {
  const listeners = new Set<(message: PushMessage) => void>();
  return {
    add: (listener: (message: PushMessage) => void) => {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    tell: (message: PushMessage) => {
      for (const listener of listeners) listener(message);
    },
  };
};

/** A closed page gets no messages. */
export const handleBackgroundMessages = () => {};

export const makePushMessaging: MakePushMessaging = (serviceOrigin) => {
  if (!isLoopback(serviceOrigin) || typeof Notification === 'undefined') return undefined;
  const arrivals = createListeners();
  const presses = createListeners();
  let stream: EventSource | undefined;

  return {
    getPermission: async () => permissions[Notification.permission],
    // Browsers take a question that no press has led to for a nuisance.
    requestPermission: async () =>
      permissions[
        navigator.userActivation?.isActive ? await Notification.requestPermission() : Notification.permission
      ],
    createChannel: async () => {},

    isRegistered: () => stream !== undefined,
    getToken: async () => {
      if (Notification.permission !== 'granted') return '';
      const token = localStorage.getItem(TOKEN_ENTRY) ?? randomUUID();
      localStorage.setItem(TOKEN_ENTRY, token);
      stream ??= new EventSource(`${serviceOrigin}/push/${token}/`);
      stream.onmessage = ({ data }) => arrivals.tell(JSON.parse(data));
      return token;
    },
    deleteToken: async () => {
      stream?.close();
      stream = undefined;
      localStorage.removeItem(TOKEN_ENTRY);
    },
    onTokenRefresh: () => () => {},

    onMessage: arrivals.add,
    show: async (message) => {
      const notification = new Notification(message.title ?? '', { body: message.body });
      notification.onclick = () => {
        notification.close();
        focus();
        presses.tell(message);
      };
    },

    getOpeningMessage: async () => undefined,
    onOpened: presses.add,
  };
};
