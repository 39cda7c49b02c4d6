import type * as Server from '@/data/model/server';
import {
  addAction,
  addComment,
  addItem,
  addMember,
  addProject,
  addTask,
  addTasklist,
  addTimelog,
  addUser,
  type GivenUser,
} from './make';
import type { Service } from './service';
import {
  emptyState,
  type Member,
  type Project,
  type State,
  type Task,
  type Tasklist,
  type Timelog,
} from './state';

/*
 * Worlds for tests: a world holds what the test is about and nothing else.
 *
 *   const paint = aTask({ name: 'Paint', completion: 40 });
 *   const service = createService({ world: world({ tasks: [paint] }) });
 *
 * Builders give ids at once, so that a test can say `paint.id`. Emma is in every world and owns what names no
 * owner; she signs in with `emma.email` and `PASSWORD`.
 */

export const PASSWORD = 'Test-only-1!';

let last = 0;
const anId = (kind: string) => {
  last += 1;
  return `${kind}-of-test-${last}`;
};

type Given<Fields> = Partial<Fields> & { id?: Server.Id };

export const aUser = (fields: Partial<GivenUser> = {}) => {
  const firstName = fields.firstName ?? 'Tom';
  return {
    id: anId('user'),
    account: anId('account'),
    member: anId('member'),
    firstName,
    lastName: 'Okafor',
    email: `${firstName.toLowerCase()}@tidewell.example`,
    password: PASSWORD,
    ...fields,
  };
};
type SomeUser = ReturnType<typeof aUser>;

export const emma = aUser({ firstName: 'Emma', lastName: 'Hart' });

/** Somebody in Emma's account who has no user account. */
export const aMember = (fields: Given<Member> = {}) => ({ id: anId('member'), name: 'Anna Berg', ...fields });
type SomeMember = ReturnType<typeof aMember>;

export type Person = SomeUser | SomeMember;

/** The id under which projects, tasks and timelogs know somebody. */
export const effectiveIdOf = (person: Person): Server.Id => ('member' in person ? person.member : person.id);

type GivenTask = Omit<Given<Task>, 'members' | 'timelogs' | 'comments' | 'actions'> & {
  members?: Person[];
  timelogs?: (Omit<Partial<Timelog>, 'memberId'> & { who: Person })[];
  comments?: string[]; // newest first
  actions?: string[];
};
export const aTask = (fields: GivenTask = {}) => ({ id: anId('task'), name: 'Paint', ...fields });
export type SomeTask = ReturnType<typeof aTask>;

interface GivenTasklist {
  id?: Server.Id;
  name?: string;
  icon?: string;
  tasks?: SomeTask[];
}
export const aTasklist = (fields: GivenTasklist = {}) => ({ id: anId('tasklist'), name: 'To do', ...fields });
type SomeTasklist = ReturnType<typeof aTasklist>;

type GivenProject = Omit<Given<Project>, 'members' | 'tasklists'> & {
  owner?: SomeUser;
  members?: { who: Person; level: Server.Level; assignedByDefault?: boolean }[];
  tasklists?: SomeTasklist[];
  tasks?: SomeTask[]; // in one list
};
export const aProject = (fields: GivenProject = {}) => ({ id: anId('project'), name: 'House', ...fields });
export type SomeProject = ReturnType<typeof aProject>;

interface World {
  now?: () => Date;
  me?: Partial<GivenUser>; // what differs about Emma
  users?: SomeUser[];
  members?: SomeMember[];
  folders?: { id?: Server.Id; name: string; projects: SomeProject[] }[];
  projects?: SomeProject[];
  tasklists?: SomeTasklist[]; // of one project
  tasks?: SomeTask[]; // in one list of one project
}

const usersOf = (state: State, project: Project) =>
  [...state.users.values()].filter((user) =>
    project.members.some((member) => member.id === user.member && member.level !== 0),
  );

const buildTask = (state: State, tasklist: Tasklist, owner: SomeUser, given: SomeTask) => {
  const { members = [], timelogs = [], comments = [], actions = [], ...fields } = given;
  const assigned = members.map((person) => ({ id: effectiveIdOf(person), unit: null, pricing: null }));
  const task = addTask(state, tasklist, { createdBy: owner.id, ...fields, members: assigned });
  for (const { who, ...timelog } of timelogs)
    addTimelog(state, task, { memberId: effectiveIdOf(who), ...timelog });
  for (const text of comments.toReversed()) addComment(state, task, { text, createdBy: owner.id });
  for (const name of actions) addAction(state, task, { name });
};

const build = (state: State, given: SomeProject, folder: Server.Id | null) => {
  const { owner = emma, members = [], tasks, tasklists = [aTasklist(tasks && { tasks })], ...fields } = given;
  const project = addProject(state, state.users.get(owner.id)!, fields);
  for (const { who, level, assignedByDefault = false } of members) {
    project.members.push({ id: effectiveIdOf(who), level, assignedByDefault });
  }
  for (const { tasks: listed = [], ...list } of tasklists) {
    const tasklist = addTasklist(state, project, list);
    for (const task of listed) buildTask(state, tasklist, owner, task);
  }
  for (const user of usersOf(state, project)) {
    addItem(state, user, { project: project.id, parent: user.id === emma.id ? folder : null });
  }
};

export const world = (given: World = {}): State => {
  const { users = [], members = [], folders = [], tasks, tasklists } = given;
  const { projects = tasks || tasklists ? [aProject({ tasks, tasklists })] : [] } = given;
  const state = emptyState(given.now);
  const me = addUser(state, { ...emma, ...given.me });
  for (const user of users) addUser(state, user);
  for (const member of members) addMember(state, state.accounts.get(me.account)!, member);
  for (const { projects: inside, ...fields } of folders) {
    const folder = addItem(state, me, fields);
    for (const project of inside) build(state, project, folder.id);
  }
  for (const project of projects) build(state, project, null);
  return state;
};

type Body = Server.Envelope<unknown, unknown, unknown> & Partial<Server.Failure>;

/** Asks the service as a signed-in user. The answer is the envelope, or the failure, with the status beside it. */
export const as = (
  service: Service,
  user: { id: Server.Id } = emma,
  headers: Record<string, string> = {},
) => {
  const token = `token-of-${user.id}`;
  service.state.tokens.set(token, user.id);
  const ask =
    (method: string) =>
    // biome-ignore lint/suspicious/noExplicitAny: a test says what it expects to find
    async (path: string, body?: unknown): Promise<{ status: number } & Record<keyof Body, any>> => {
      const response = await service.fetch(`/${path}`, {
        method,
        headers: { Authorization: `Bearer ${token}`, ...headers },
        ...(body !== undefined && { body: body instanceof FormData ? body : JSON.stringify(body) }),
      });
      const answer = response.status === 204 ? {} : await response.json();
      return { status: response.status, ...answer };
    };
  return { get: ask('GET'), post: ask('POST'), patch: ask('PATCH'), remove: ask('DELETE') };
};
