import {
  AppleAuthenticationCredentialState,
  AppleAuthenticationScope,
  getCredentialStateAsync,
  signInAsync,
} from 'expo-apple-authentication';
import { Platform } from 'react-native';
import { hasNonce } from './signInChecks';
import type { AppleFlow, AppleIds, MakeFlow } from './signInFlow';
import { randomUUID } from './uuid';

const FIRST_SYSTEM = 13;

const authorise: AppleFlow['authorise'] = async () => {
  const state = randomUUID();
  const nonce = randomUUID();
  const requestedScopes = [AppleAuthenticationScope.EMAIL, AppleAuthenticationScope.FULL_NAME];
  const answer = await signInAsync({ requestedScopes, state, nonce });
  const { authorizationCode: code, identityToken: idToken, email, fullName } = answer;
  if (!code || !idToken || answer.state !== state || !hasNonce(idToken, nonce)) return undefined;
  if ((await getCredentialStateAsync(answer.user)) !== AppleAuthenticationCredentialState.AUTHORIZED) {
    return undefined;
  }
  const firstName = fullName?.givenName;
  const lastName = fullName?.familyName;
  return {
    code,
    idToken,
    user: email && firstName && lastName ? { email, name: { firstName, lastName } } : undefined,
  };
};

/** Here the app's own identifier is all that Apple needs. */
export const makeAppleFlow: MakeFlow<AppleIds, AppleFlow> = () =>
  Number.parseInt(String(Platform.Version), 10) >= FIRST_SYSTEM ? { authorise } : undefined;
