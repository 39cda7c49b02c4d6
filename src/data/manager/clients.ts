import type { AuthClient } from './AuthClient';
import type { LocalClient } from './LocalClient';
import type { RestClient } from './RestClient';

/** What every request record is given to reach the service and the device. */
export interface Clients {
  authClient: AuthClient;
  restClient: RestClient;
  localClient: LocalClient;
}
