import { defineCollection } from './collection';
import type * as Server from './server';

type ProjectAttachment = Server.ProjectAttachment;
export const projectAttachmentsDef = defineCollection<ProjectAttachment>()({
  key: 'projectAttachments',
  idKey: 'id',
});

export const originTypes = { PROJECT: 'project', TASK: 'task' } as const;

/** A saved copy of a project's planning. */
export type GanttVersion = Server.GanttVersion;
export const ganttVersionDef = defineCollection<GanttVersion>()({ key: 'ganttVersions', idKey: 'id' });
export const GANTT_VERSION_INPUTS_LENGTHS = { ADD_GANTT_VERSION_INPUT_LENGTH: 30 } as const;

/** One task's planning inside a saved copy. */
export type TaskSchedulingVersion = Server.TaskScheduling;
export const taskSchedulingVersionDef = defineCollection<TaskSchedulingVersion>()({
  key: 'taskSchedulingVersions',
  idKey: 'id',
});

export type ProjectPublicLink = Server.PublicLink;
export const projectPublicLinkDef = defineCollection<ProjectPublicLink>()({
  key: 'projectPublicLinks',
  idKey: 'id',
});
export const PUBLIC_PROJECT_ITEMS_INPUTS_LENGTHS = { ADD_LINK_INPUT_LENGTH: 100 } as const;
