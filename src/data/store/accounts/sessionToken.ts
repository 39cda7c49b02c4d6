import type { Clients } from '@/data/manager/clients';
import type { Envelope, SignedIn } from '@/data/model/server';

/** Every client holds the token before the user is known, as the first screen asks at once. */
export const handOverToken = async (
  { restClient, websocketClient, authClient }: Clients,
  { result }: Envelope<SignedIn>,
) => {
  // On a device that can't keep it, the session lasts as long as this run of the app.
  await authClient.setToken(result.key).catch(() => {});
  // Last: until the store knows the new user, the screens of the one before may still ask.
  restClient.setToken(result.key);
  websocketClient?.setToken(result.key);
  return result;
};

/** Whether or not the device can forget the token, it is void by now. */
export const forgetToken = ({ restClient, websocketClient, authClient }: Clients) => {
  restClient.clearToken();
  websocketClient?.clearToken();
  authClient.removeToken().catch(() => {});
};
