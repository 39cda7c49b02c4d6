import type { Request } from '../http/requests';
import { accountMemberRequests } from './accountMembers';
import { accountRequests } from './accounts';
import { agendaRequests } from './agenda';
import { beside } from './beside';
import { buzzRequests } from './buzzes';
import { connectorRequests } from './connectors';
import { dashboardRequests } from './dashboards';
import { invitationRequests } from './invitations';
import { labelRequests } from './labels';
import { linkRequests } from './links';
import { userRequests } from './me';
import { mfaDeviceRequests } from './mfaDevices';
import { organisationRequests } from './organisations';
import { pictureRequests } from './pictures';
import { preferenceRequests } from './preferences';
import { projectCalendarRequests } from './projectCalendars';
import { projectExportRequests } from './projectExports';
import { projectMemberRequests } from './projectMembers';
import { projectRequests } from './projects';
import { pushRequests } from './push';
import { registrationRequests } from './registration';
import { rewardRequests } from './rewards';
import { searchRequests } from './search';
import { sideBarRequests } from './sideBar';
import { signInRequests } from './signIn';
import { socialSignInRequests } from './socialSignIn';
import { statisticRequests } from './statistics';
import { taskActionRequests } from './taskActions';
import { taskAttachmentRequests } from './taskAttachments';
import { taskCommentRequests } from './taskComments';
import { taskFieldRequests } from './taskFields';
import { tasklistRequests } from './tasklists';
import { taskMemberRequests } from './taskMembers';
import { taskScheduleRequests } from './taskSchedule';
import { taskRequests } from './tasks';
import { taskTimelogRequests } from './taskTimelogs';

/** Everything the service answers. Where two paths fit, the first one answers. */
export const requests: Request[] = [
  ...signInRequests,
  ...socialSignInRequests,
  ...pushRequests,
  ...registrationRequests,
  ...userRequests,
  ...preferenceRequests,
  ...mfaDeviceRequests,
  ...sideBarRequests,
  ...searchRequests,
  ...accountRequests,
  ...accountMemberRequests,
  ...agendaRequests,
  ...invitationRequests,
  ...rewardRequests,
  ...projectRequests,
  ...projectMemberRequests,
  ...projectCalendarRequests,
  ...projectExportRequests,
  ...tasklistRequests,
  ...taskRequests,
  ...taskFieldRequests,
  ...taskScheduleRequests,
  ...linkRequests,
  ...taskMemberRequests,
  ...taskTimelogRequests,
  ...taskActionRequests,
  ...taskCommentRequests,
  ...taskAttachmentRequests,
  ...labelRequests,
  ...buzzRequests,
  ...connectorRequests,
  ...dashboardRequests,
  ...statisticRequests,
  ...organisationRequests,
  ...pictureRequests,
  ...beside,
];
