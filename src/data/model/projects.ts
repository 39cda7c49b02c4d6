import type { WorkCalendar } from './calendar';
import { defineCollection } from './collection';
import type { Member } from './members';
import type * as Server from './server';

/** Fields that the service sends with a project and that live in collections of their own. */
type DroppedField =
  | 'docMembers'
  | 'permissions'
  | 'tasks'
  | 'tasklists'
  | 'dependencies'
  | 'labels'
  | 'fromTemplate'
  | 'templates';

/** The id lists are missing while only a project's calendar is known, as for the agenda. */
export interface Project extends Omit<Server.Project, DroppedField | 'calendar' | 'schedulingLockedBy'> {
  calendar: WorkCalendar;
  /** The user's own level in the project. */
  profileType?: Server.Level;
  members?: { memberId: Server.Id; permissionId: Server.Level }[];
  permissionsIds?: Server.Level[];
  tasklistsIds?: Server.Id[];
  ganttTasksIds?: Server.Id[];
  linksIds?: Server.Id[];
  labelsIds?: Server.Id[];
  templateIds?: Server.Id[];
  fromTemplateId?: Server.Id | null;
  ganttVersionIds?: Server.Id[];
  selectedGanttVersionId?: Server.Id | null;
  schedulingLockedBy?: Member | Server.Id | null;
}

export const projectsDef = defineCollection<
  Project,
  { [Field in DroppedField]: unknown } & { calendar: Server.Calendar | null }
>()({
  key: 'projects',
  idKey: 'id',
});
