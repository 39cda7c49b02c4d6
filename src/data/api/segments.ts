/** Segments that several families share. */
export const ACCOUNTS_URL = 'accounts';
export const PROJECTS_URL = 'projects';
/**
 * Follows the project id in the tasklist requests. It goes to path as it stands, whereas the ids
 * around it pass through value first.
 */
export const TASKLISTS_URL = 'tasklists';
export const CONNECTORS_URL = 'connectors';
export const UPDATE_OPTIONS_URL = 'update-options';
export const UPDATE_RESOURCE_LIST_URL = 'update-resource-list';
export const SYNC_TIMELOGS_URL = 'sync-timelogs';
export const SYNC_GLOBAL_TIMELOGS_URL = 'sync-global-timelogs';
export const SYNC_INITAL_TIMELOGS_URL = 'sync-initial-timelogs';
export const SYNC_PROJECT_URL = 'sync-project';
