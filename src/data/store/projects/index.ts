export * from './currentProject.records';
export * from './items.records';
export * from './projectFetchers.records';
export type { ProjectMember } from './projectMembers';
export * from './projects.records';
export * from './tasklists.records';
export * from './templates.records';
export type { TodoTask, TodoTasklist } from './todo';
export * from './todo.records';
