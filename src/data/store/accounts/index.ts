export * from './badges.records';
export * from './global.records';
export * from './session.records';
export * from './socialLogins.records';
export * from './user.records';
export * from './workspace.records';
