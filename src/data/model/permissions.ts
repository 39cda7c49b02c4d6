import { defineCollection } from './collection';
import type * as Server from './server';

/** A permission level under the name that the service gives it; one for all projects. */
interface Permission {
  id: Server.Level;
  name: string;
  profileType?: Server.Level;
}

export const permissionsDef = defineCollection<Permission>()({ key: 'permissions', idKey: 'id' });

/** A higher number is no higher right. */
export const permissionLevel = {
  disabled: 0,
  readOnly: 1,
  write: 2,
  administrator: 4,
  limitedReadOnly: 5,
  limitedWrite: 6,
} as const;
const { disabled, readOnly, write, administrator, limitedReadOnly, limitedWrite } = permissionLevel;

export const permissionDisplayOrder: readonly Server.Level[] = [
  disabled,
  readOnly,
  limitedReadOnly,
  limitedWrite,
  write,
  administrator,
];
export const permissionsEdit: readonly Server.Level[] = [limitedWrite, write, administrator];
export const permissionsRead: readonly Server.Level[] = [readOnly, limitedReadOnly];

/** Whether somebody may add to a project, and not only work on the tasks that are there. */
export const canEditProject = (level: Server.Level | undefined) =>
  level === permissionLevel.administrator || level === permissionLevel.write;

/** Whether somebody sees a task only as long as they are assigned to it. */
export const needsAssignment = (level: Server.Level | undefined, task: { isConfidential?: boolean }) =>
  level === limitedWrite || level === limitedReadOnly || (!!task.isConfidential && level !== administrator);
