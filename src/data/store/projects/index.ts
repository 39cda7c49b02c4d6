export * from './templates.records';
