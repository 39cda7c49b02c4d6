import { Platform } from 'react-native';
import { AuthClient } from '@/data/manager/AuthClient';
import type { Clients } from '@/data/manager/clients';
import { LocalClient } from '@/data/manager/LocalClient';
import { RestClient } from '@/data/manager/RestClient';
import { apiOrigin, apiVersion } from '@/shell/settings';

/** How this run of the app reaches the service and the device. */
export const clients: Clients = {
  authClient: new AuthClient(),
  restClient: new RestClient({
    apiOrigin,
    clientPlatform: Platform.OS,
    apiVersion,
  }),
  localClient: new LocalClient(),
};
