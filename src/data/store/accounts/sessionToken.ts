import type { Clients } from '@/data/manager/clients';
import type { Envelope, SignedIn } from '@/data/model/server';

/** Every client holds the token before the user is known, as the first screen asks at once. */
export const handOverToken = async ({ restClient, authClient }: Clients, { result }: Envelope<SignedIn>) => {
  restClient.setToken(result.key);
  await authClient.setToken(result.key);
  return result;
};

/** Completes when the device has forgotten it too. */
export const forgetToken = ({ restClient, authClient }: Clients) => {
  restClient.clearToken();
  return authClient.removeToken();
};
