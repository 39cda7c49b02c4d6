export * from './currentProject.records';
export * from './templates.records';
