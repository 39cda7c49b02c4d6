/** Requests that must not overlap share one of these names. */
export const ABORT_CONTROLLER_NAMES = {
  FETCH_REPORTING_DASHBOARD_ITEM: 'FETCH_REPORTING_DASHBOARD_ITEM',
  FETCH_PROJECT_AND_TASKS: 'FETCH_PROJECT_AND_TASKS',
  FETCH_TASKS_ON_DEMAND: 'FETCH_TASKS_ON_DEMAND',
  FETCH_TASK_TIMELOGS: 'FETCH_TASK_TIMELOGS',
  FETCH_ACCOUNT_MEMBER_PROJECTS: 'FETCH_ACCOUNT_MEMBER_PROJECTS',
  FETCH_ACCOUNT_MEMBER_TASKS: 'FETCH_ACCOUNT_MEMBER_TASKS',
  FETCH_ACCOUNT_MEMBER_TIMELOGS: 'FETCH_ACCOUNT_MEMBER_TIMELOGS',
  FETCH_PROJECTS: 'FETCH_PROJECTS',
  FETCH_FILTERED_PROJECTS: 'FETCH_FILTERED_PROJECTS',
  FETCH_MEMBER_OCCUPANCY_RATES: 'FETCH_MEMBER_OCCUPANCY_RATES',
  FETCH_RECEIVED_BUZZS: 'FETCH_RECEIVED_BUZZS',
  REFRESH_WORKSPACE: 'REFRESH_WORKSPACE',
  UPLOAD_AVATAR: 'UPLOAD_AVATAR',
} as const;

type Controller = InstanceType<typeof globalThis.AbortController>;
type Registry = Map<string, Controller>;

const shared: Registry = new Map();
const single: Registry = new Map();

const renew = (registry: Registry, name: string) => {
  const controller = new globalThis.AbortController();
  registry.set(name, controller);
  return controller;
};

const checkName = (name: string | null | undefined): string => {
  if (name === undefined || name === null) throw new Error('AbortController needs a name');
  return name;
};

/** The controller that all requests of a name share until it is aborted. */
export const AbortController = (name: string) => {
  const controller = shared.get(checkName(name));
  return controller && !controller.signal.aborted ? controller : renew(shared, name);
};

/** A new controller, in place of the one before: the latest request of a name is the only one that runs. */
export const AbortControllerSingleton = (name: string) => {
  single.get(checkName(name))?.abort();
  return renew(single, name);
};

/** The next request of its name gets another controller; the requests that hold this one keep it. */
export const releaseController = (controller: Controller) => {
  for (const [name, held] of shared) if (held === controller) shared.delete(name);
};
