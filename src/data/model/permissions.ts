import { defineCollection } from './collection';
import type * as Server from './server';

/** A permission level under the name that the service gives it; one for all projects. */
export interface Permission {
  id: Server.Level;
  name: string;
  profileType?: Server.Level;
}

export const permissionsDef = defineCollection<Permission>()({ key: 'permissions', idKey: 'id' });
