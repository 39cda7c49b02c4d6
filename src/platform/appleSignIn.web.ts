import { localProvider } from './localProvider';
import type { AppleFlow, AppleIds, MakeFlow } from './signInFlow';

export const makeAppleFlow: MakeFlow<AppleIds, AppleFlow> = (_ids, serviceOrigin) => {
  const provider = localProvider(serviceOrigin, 'apple');
  if (!provider) return undefined;
  return {
    authorise: async () => {
      const code = await provider.getCode();
      // The local service knows its own code, and needs no token to tell it who that is.
      return code ? { code, idToken: '' } : undefined;
    },
  };
};
