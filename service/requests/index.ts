import type { Request } from '../http/requests';
import { accountRequests } from './accounts';
import { beside } from './beside';
import { buzzRequests } from './buzzes';
import { projectRequests } from './projects';
import { sideBarRequests } from './sideBar';
import { signInRequests } from './signIn';
import { taskFieldRequests } from './taskFields';
import { tasklistRequests } from './tasklists';
import { taskRequests } from './tasks';

/** Everything the service answers. Where two paths fit, the first one answers. */
export const requests: Request[] = [
  ...signInRequests,
  ...sideBarRequests,
  ...accountRequests,
  ...projectRequests,
  ...tasklistRequests,
  ...taskRequests,
  ...taskFieldRequests,
  ...buzzRequests,
  ...beside,
];
