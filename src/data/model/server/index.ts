// The answers of the service. What it need not send is optional here, although the local service sends all of it.
export type * from './account';
export type * from './buzz';
export type * from './common';
export type * from './dashboard';
export type * from './project';
export type * from './task';
export type * from './user';
