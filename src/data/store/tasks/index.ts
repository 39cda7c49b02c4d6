export * from './history.records';
export * from './members.records';
export * from './tasks.records';
