import { defineCollection } from './collection';
import type * as Server from './server';

export type Workflow = Server.Workflow;
export const workflowsDef = defineCollection<Workflow>()({ key: 'workflows', idKey: 'id' });

export type WorkflowVersion = Server.WorkflowVersion;
export const workflowVersionsDef = defineCollection<WorkflowVersion>()({
  key: 'workflowVersions',
  idKey: 'id',
});
