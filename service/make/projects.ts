import type * as Server from '@/data/model/server';
import { type Item, newId, type Project, type State, type Tasklist, type User } from '../state';
import { aCalendar } from './people';

export const DEFAULT_COLOR: Server.Color = 'E5CD87';

/** A folder, or an entry for a project, last in its folder or at the top level. */
export const addItem = (
  state: State,
  user: User,
  given: Partial<Omit<Item, 'user' | 'children'>> & ({ name: string } | { project: Server.Id }),
): Item => {
  const item: Item = {
    id: newId(state, 'item'),
    user: user.id,
    parent: null,
    name: '',
    color: DEFAULT_COLOR,
    project: null,
    children: [],
    ...given,
  };
  state.items.set(item.id, item);
  const siblings = item.parent === null ? user.items : state.items.get(item.parent)?.children;
  siblings?.push(item.id);
  return item;
};

/** A project of a user, who becomes its first administrator. It has no task list and stands in no side bar yet. */
export const addProject = (
  state: State,
  owner: User,
  given: Partial<Project> & { name: string },
): Project => {
  const project: Project = {
    id: newId(state, 'project'),
    account: owner.account,
    createdBy: owner.id,
    isPro: true,
    color: DEFAULT_COLOR,
    hrId: '',
    iconUrl: null,
    displayIcon: false,
    timezone: 'UTC',
    calendar: aCalendar(),
    offDays: [],
    members: [{ id: owner.member, level: 4, assignedByDefault: false }],
    tasklists: [],
    gantt: [],
    labels: [],
    links: [],
    lastNumber: 0,
    defaultUnit: 'd',
    defaultPlanToday: false,
    defaultTimelogUnit: 'h',
    assignTaskCreator: false,
    defaultReminderOffset: null,
    defaultUserReminderOffset: null,
    allowCreateTaskReadonly: false,
    allowCreateTaskLimitedReadonly: false,
    isSchedulingLocked: false,
    schedulingLockedBy: null,
    schedulingLockedAt: null,
    publicLinkId: null,
    metadata: {},
    customValues: [],
    subscriptionCustomValues: [],
    taskCustomFields: [],
    timelogCustomFields: [],
    imputations: [],
    additionalPersonalInfos: [],
    buzzSettings: [],
    externalProviders: [],
    archivedAt: null,
    archivedBy: null,
    ...given,
  };
  state.projects.set(project.id, project);
  return project;
};

/** One task waits for another. With a distance in days it also follows when that one moves. */
export const aLink = (
  id: Server.Id,
  from: { id: Server.Id },
  to: { id: Server.Id },
  frozenLength: number | null = null,
): Server.Link => ({
  id,
  taskFrom: from.id,
  taskTo: to.id,
  linkType: 0,
  frozenLength,
  frozenUnit: frozenLength === null ? null : 'd',
});

/** A task list, last in its project. */
export const addTasklist = (
  state: State,
  project: Project,
  given: Partial<Pick<Tasklist, 'id' | 'icon'>> & { name: string },
): Tasklist => {
  const tasklist: Tasklist = {
    id: newId(state, 'tasklist'),
    project: project.id,
    icon: null,
    open: [],
    completed: [],
    gantt: [],
    ...given,
  };
  state.tasklists.set(tasklist.id, tasklist);
  project.tasklists.push(tasklist.id);
  return tasklist;
};
