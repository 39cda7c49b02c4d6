export * from './currentProject.records';
export * from './items.records';
export * from './projectFetchers.records';
export * from './projects.records';
export * from './templates.records';
