import { localProvider } from './localProvider';
import type { GoogleFlow, GoogleIds, MakeFlow } from './signInFlow';

export const makeGoogleFlow: MakeFlow<GoogleIds, GoogleFlow> = (_ids, serviceOrigin) => {
  const provider = localProvider(serviceOrigin, 'google');
  return provider && { ...provider, leave: async () => {} };
};
