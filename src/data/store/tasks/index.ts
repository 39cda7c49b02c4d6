export * from './completion.records';
export * from './connectors.records';
export * from './fields.records';
export * from './history.records';
export * from './members.records';
export * from './taskSelectors.records';
export * from './tasks.records';
export * from './workflow.records';
