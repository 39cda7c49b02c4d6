import { localProvider } from './localProvider';
import type { MakeFlow, MicrosoftFlow, MicrosoftIds } from './signInFlow';

export const makeMicrosoftFlow: MakeFlow<MicrosoftIds, MicrosoftFlow> = (_ids, serviceOrigin) =>
  localProvider(serviceOrigin, 'outlook');
