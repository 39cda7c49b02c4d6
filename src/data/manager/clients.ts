import type { AuthClient } from './AuthClient';
import type { LocalClient } from './LocalClient';
import type { RestClient } from './RestClient';
import type { WebSocketClient } from './WebSocketClient';

/** What every request record is given to reach the service and the device. */
export interface Clients {
  authClient: AuthClient;
  restClient: RestClient;
  localClient: LocalClient;
  /** No build has one so far. */
  websocketClient?: WebSocketClient;
}
