export * from './session.records';
export * from './socialLogins.records';
