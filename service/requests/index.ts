import type { Request } from '../http/requests';
import { beside } from './beside';
import { signInRequests } from './signIn';

/** Everything the service answers. Where two paths fit, the first one answers. */
export const requests: Request[] = [...signInRequests, ...beside];
