import type * as Server from '@/data/model/server';
import { itemsOf } from '../changes/items';
import type { Language, Text } from '../http/texts';
import { isAdministrator, levelIn, sees } from '../rights';
import type { Item, Project, State, Task, Tasklist, User } from '../state';
import { fullName, projectMemberAnswer, type Reader } from './people';
import { rowsFor } from './tasks';
import { primaryEmail } from './user';

/** The levels in the order in which they are offered, with the names of their groups. */
const levels: [Server.Level, Text][] = [
  [4, { en: 'Administrator', fr: 'Administrateur' }],
  [2, { en: 'Write', fr: 'Écriture' }],
  [6, { en: 'Limited write', fr: 'Écriture limitée' }],
  [1, { en: 'Read-only', fr: 'Lecture seule' }],
  [5, { en: 'Limited read-only', fr: 'Lecture seule limitée' }],
  [0, { en: 'Disabled', fr: 'Désactivé' }],
];

const tasksOf = (state: State, ids: Server.Id[]): Task[] => ids.map((id) => state.tasks.get(id)!);

const assigned = (tasks: Task[]): Server.Id[] => [
  ...new Set(tasks.flatMap((task) => task.members.map(({ id }) => id))),
];

/** `withTasks` sends every task of the list along, the completed ones last. */
export const tasklistAnswer = (reader: Reader, tasklist: Tasklist, withTasks = false): Server.Tasklist => {
  const tasks = tasksOf(reader.state, [...tasklist.open, ...tasklist.completed]);
  return {
    id: tasklist.id,
    name: tasklist.name,
    icon: tasklist.icon,
    project: tasklist.project,
    completedCount: tasklist.completed.length,
    assignedMembersIds: assigned(tasks),
    ...(withTasks && { tasks: tasks.map(rowsFor(reader)) }),
  };
};

const permissionGroups = (
  state: State,
  project: Project,
  reader: User,
  language: Language,
  withDefaults: boolean,
) =>
  levels
    .filter(([level]) => level !== 0 || isAdministrator(reader, project))
    .map(([level, name]) => ({
      name: name[language],
      profileType: level,
      members: project.members
        .filter((member) => member.level === level)
        .map(({ assignedByDefault, ...member }) =>
          projectMemberAnswer(state, withDefaults ? { ...member, assignedByDefault } : member),
        ),
    }))
    .filter((group) => group.members.length > 0);

/** The reader's own entry for a project. It stands in no list while the project is archived. */
const itemOf = ({ state, user }: Reader, project: Project): Item | undefined =>
  itemsOf(state, project.id).find((item) => item.user === user.id);

/** In the side bar the flag `assignedByDefault` is left out: it belongs to one project, the member there to all. */
export const projectAnswer = (
  reader: Reader,
  project: Project,
  { item = itemOf(reader, project), withDefaults = true } = {},
): Server.Project => {
  const { state, user, language } = reader;
  const { members, gantt, links, lastNumber, createdBy, archivedBy, ...fields } = project;
  const creator = state.users.get(createdBy);
  const archiver = archivedBy === null ? undefined : state.users.get(archivedBy);
  const tasklists = project.tasklists.map((id) => state.tasklists.get(id)!);
  return {
    ...fields,
    createdBy: { id: createdBy, name: creator ? fullName(creator) : '' },
    color: item?.color ?? project.color,
    itemId: project.archivedAt === null ? (item?.id ?? null) : null,
    permissions: permissionGroups(state, project, user, language, withDefaults),
    assignedMembers: assigned(
      tasksOf(
        state,
        tasklists.flatMap((tasklist) => tasklist.open),
      ),
    ),
    tasklists: tasklists.map((tasklist) => tasklistAnswer(reader, tasklist)),
    dependencies: links,
    templates: [],
    fromTemplate: null,
    archivedBy: archiver
      ? { id: archiver.id, email: primaryEmail(archiver).email, name: fullName(archiver) }
      : null,
  };
};

const taskCounts = ({ state, user }: Reader, project: Project) => {
  const level = levelIn(user, project);
  const tasklists = project.tasklists.map((id) => state.tasklists.get(id)!);
  const seen = (ids: Server.Id[]) => tasksOf(state, ids).filter((task) => sees(user, level, task)).length;
  const taskDoneCount = seen(tasklists.flatMap((tasklist) => tasklist.completed));
  return { taskDoneCount, taskCount: taskDoneCount + seen(tasklists.flatMap((tasklist) => tasklist.open)) };
};

const NO_TASKS = { taskCount: 0, taskDoneCount: 0 };

export const itemAnswer = (reader: Reader, item: Item): Server.SidebarItem => {
  const { state, user } = reader;
  const project = item.project === null ? undefined : state.projects.get(item.project);
  const siblings = item.parent === null ? user.items : state.items.get(item.parent)!.children;
  const inside = item.children.map((id) => state.projects.get(state.items.get(id)!.project!)!);
  const counts = (project ? [project] : inside).map((counted) => taskCounts(reader, counted));
  return {
    id: item.id,
    name: project?.name ?? item.name,
    color: item.color,
    parent: item.parent,
    position: Math.max(siblings.indexOf(item.id), 0), // an archived project stands nowhere
    children: item.children,
    project: project ? projectAnswer(reader, project, { item, withDefaults: false }) : null,
    ...counts.reduce(
      (sum, count) => ({
        taskCount: sum.taskCount + count.taskCount,
        taskDoneCount: sum.taskDoneCount + count.taskDoneCount,
      }),
      NO_TASKS,
    ),
  };
};
