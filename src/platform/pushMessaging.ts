export type PushPermission = 'NOT_DETERMINED' | 'DENIED' | 'AUTHORIZED' | 'PROVISIONAL';

export interface PushMessage {
  id?: string;
  title?: string;
  subtitle?: string;
  body?: string;
  data: Record<string, unknown>;
}

type Unsubscribe = () => void;

export interface PushMessaging {
  getPermission(): Promise<PushPermission>;
  requestPermission(): Promise<PushPermission>;
  createChannel(): Promise<void>;
  isRegistered(): boolean;
  /** Where the service can reach this device. Empty while it can't. */
  getToken(): Promise<string>;
  /** Nothing arrives under the token any more, and what has arrived is taken off the screen. */
  deleteToken(): Promise<void>;
  onTokenRefresh(listener: () => void): Unsubscribe;
  /** Only while the app is in the foreground; otherwise the system shows the message. */
  onMessage(listener: (message: PushMessage) => void): Unsubscribe;
  show(message: PushMessage): Promise<void>;
  /** May be one that has been told of before. */
  getOpeningMessage(): Promise<PushMessage | undefined>;
  onOpened(listener: (message: PushMessage) => void): Unsubscribe;
}

/** Nothing in a build without a messaging service. In the browser the service at this origin plays it. */
export type MakePushMessaging = (serviceOrigin: string) => PushMessaging | undefined;
