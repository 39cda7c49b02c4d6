import { makeAppleFlow } from '@/platform/appleSignIn';
import { makeGoogleFlow } from '@/platform/googleSignIn';
import { makeMicrosoftFlow } from '@/platform/microsoftSignIn';
import { apiOrigin, getEnvVariable } from './settings';

/** By the names that the service gives the providers. One that this build has no ids for is missing. */
export const signInFlows = {
  google: makeGoogleFlow(
    {
      iosClientId: getEnvVariable('GOOGLE_IOS_CLIENT_ID'),
      webClientId: getEnvVariable('GOOGLE_WEB_CLIENT_ID'),
    },
    apiOrigin,
  ),
  outlook: makeMicrosoftFlow(
    {
      issuer: getEnvVariable('SOCIAL_LOGIN_MICROSOFT_ISSUER_URI'),
      clientId: getEnvVariable('SOCIAL_LOGIN_MICROSOFT_CLIENT_ID'),
      redirectUri: getEnvVariable('SOCIAL_LOGIN_MICROSOFT_REDIRECT_URI'),
      authorizeUri: getEnvVariable('SOCIAL_LOGIN_MICROSOFT_AUTHORIZE_URI'),
    },
    apiOrigin,
  ),
  apple: makeAppleFlow(
    {
      clientId: getEnvVariable('SOCIAL_LOGIN_APPLE_CLIENT_ID'),
      redirectUri: getEnvVariable('SOCIAL_LOGIN_APPLE_REDIRECT_URI'),
    },
    apiOrigin,
  ),
};
