import { appleAuthAndroid } from '@invertase/react-native-apple-authentication';
import { CryptoDigestAlgorithm, digestStringAsync } from 'expo-crypto';
import { hasNonce } from './signInChecks';
import type { AppleFlow, AppleIds, MakeFlow } from './signInFlow';
import { randomUUID } from './uuid';

export const makeAppleFlow: MakeFlow<AppleIds, AppleFlow> = ({ clientId, redirectUri }) => {
  if (!clientId || !redirectUri) return undefined;

  return {
    authorise: async () => {
      const state = randomUUID();
      const nonce = randomUUID();
      const { ResponseType, Scope } = appleAuthAndroid;
      appleAuthAndroid.configure({
        clientId,
        redirectUri,
        responseType: ResponseType.ALL,
        scope: Scope.ALL,
        state,
        nonce,
      });
      const { code, id_token: idToken, user, ...answer } = await appleAuthAndroid.signIn();
      // The package hands Apple the digest of the nonce.
      const digest = await digestStringAsync(CryptoDigestAlgorithm.SHA256, nonce);
      return idToken && answer.state === state && hasNonce(idToken, digest)
        ? { code, idToken, user }
        : undefined;
    },
  };
};
