import type { Id } from '@/data/model/server';
import { type App, emma } from '@/testing/signedIn';
import { fetchWorkspace } from '../accounts';
import * as projects from '../projects';
import * as tasks from '../tasks';
import { getProjects } from './picture.fixtures';

/** Chooses among what there is, as the user does. */
export type Choose = <Choice>(choices: readonly Choice[] | undefined) => Choice;

const isNothing = new Error('There is nothing to choose from');
export const chooser = (numbers: readonly number[]): Choose => {
  let turn = 0;
  return (choices = []) => {
    if (choices.length === 0) throw isNothing;
    const chosen = choices[numbers[turn % numbers.length]! % choices.length]!;
    turn++;
    return chosen;
  };
};
export const canBeDone = (error: unknown) => error !== isNothing;

let names = 0;

const createUser = (app: App, choose: Choose) => {
  const { store, modify } = app;
  const { collections } = store;
  const chooseList = () => {
    const { id: projectId, tasklistsIds } = choose(getProjects(store));
    const tasklist = choose(collections.get('tasklists').getEntities(tasklistsIds));
    return { projectId, tasklist, tasklistId: tasklist.id, tasklistsIds };
  };
  const chooseTask = () => {
    const { tasklist, projectId, tasklistsIds } = chooseList();
    const ids = [...(tasklist.tasksIds ?? []), ...(tasklist.completedTasksIds ?? [])];
    const task = choose(collections.get('tasks').getEntities(ids));
    return { task, tasklist, tasklistsIds, ofTask: { projectId, taskId: task.id } };
  };
  const chooseItem = (isWanted: (item: { project: Id | null }) => boolean) => {
    const { items } = app.select(projects.getFlatItems({ withFolders: true }));
    return choose(items.filter(isWanted));
  };
  const chooseFolder = () => chooseItem(({ project }) => !project);
  const ofProject = () => ({ accountId: emma.account, projectId: choose(getProjects(store)).id });
  const name = () => `Name ${names++}`;

  return {
    app,
    store,
    modify,
    collections,
    choose,
    chooseList,
    chooseTask,
    chooseItem,
    chooseFolder,
    ofProject,
    name,
  };
};
type User = ReturnType<typeof createUser>;

/** Everything that the user may do, each with a choice of what to do it to. */
const changes = {
  complete: ({ modify, choose, chooseTask }: User) =>
    modify(tasks.updateTaskCompletion, { ...chooseTask().ofTask, completionRate: choose([100, 0, 40]) }),
  mark: ({ modify, chooseTask }: User) => {
    const { task, ofTask } = chooseTask();
    return modify(tasks.updateTaskIsImportant, { ...ofTask, isImportant: !task.isImportant });
  },
  renameTask: ({ modify, chooseTask, name }: User) =>
    modify(tasks.renameTask, { ...chooseTask().ofTask, newTaskName: name() }),
  anchor: ({ modify, chooseTask }: User) => {
    const { task, ofTask } = chooseTask();
    return modify(tasks.updateTaskIsAnchor, { ...ofTask, isAnchor: !task.isAnchor });
  },
  createTask: ({ modify, chooseList, name }: User) => {
    const { projectId, tasklistId } = chooseList();
    return modify(tasks.createNewTask, { projectId, tasklistId, newTaskName: name() });
  },
  copyTask: ({ modify, chooseTask }: User) => {
    const { projectId, taskId } = chooseTask().ofTask;
    return modify(tasks.duplicateTask, { projectId, duplicateTaskId: taskId });
  },
  deleteTask: ({ modify, chooseTask }: User) => modify(tasks.deleteTask, chooseTask().ofTask),
  moveTask: ({ modify, collections, choose, chooseTask }: User) => {
    const { task, tasklistsIds, ofTask } = chooseTask();
    const tasklist = choose(collections.get('tasklists').getEntities(tasklistsIds));
    const others = (tasklist.tasksIds ?? []).filter((id) => id !== task.id);
    const first = task.completion === 100 ? others.length : 0;
    const places = task.completion === 100 ? (tasklist.completedTasksIds ?? []) : others;
    const position = first + choose([...places.keys(), places.length]);
    return modify(projects.moveTask, {
      projectId: ofTask.projectId,
      moveFrom: { task },
      moveTo: { tasklist, position },
    });
  },
  moveTaskAway: ({ store, modify, choose, chooseTask }: User) => {
    const { ofTask } = chooseTask();
    const target = choose(getProjects(store).filter(({ id }) => id !== ofTask.projectId));
    return modify(tasks.moveTaskToProject, { ...ofTask, targetProjectId: target.id });
  },
  assign: ({ modify, collections, choose, chooseTask }: User) => {
    const { membersIds } = collections.get('accounts').getEntity(emma.account)!;
    return modify(tasks.createAssignedMember, { ...chooseTask().ofTask, memberId: choose(membersIds) });
  },
  unassign: ({ modify, collections, choose, chooseTask }: User) => {
    const { task, ofTask } = chooseTask();
    const member = choose(collections.get('members').getEntities(task.assignedMembersIds));
    return modify(tasks.removeAssignedMember, { ...ofTask, member });
  },
  unassignAll: ({ modify, chooseTask }: User) => modify(tasks.removeAllAssignedMembers, chooseTask().ofTask),

  createList: ({ store, modify, choose, name }: User) => {
    const { id: projectId, tasklistsIds = [] } = choose(getProjects(store));
    const position = choose([...tasklistsIds.keys(), tasklistsIds.length]);
    return modify(projects.createNewTasklist, { projectId, newTasklistName: name(), position });
  },
  copyList: ({ modify, chooseList }: User) => {
    const { projectId, tasklistId, tasklistsIds = [] } = chooseList();
    const position = tasklistsIds.indexOf(tasklistId) + 1;
    return modify(projects.duplicateTasklist, { projectId, duplicateTasklistId: tasklistId, position });
  },
  renameList: ({ modify, chooseList, name }: User) =>
    modify(projects.renameTasklist, { ...chooseList(), renameTasklistName: name() }),
  sortList: ({ modify, choose, chooseList }: User) =>
    modify(projects.sortTasklist, { ...chooseList(), orderBy: choose(['name', '-number'] as const) }),
  deleteList: ({ modify, chooseList }: User) => modify(projects.deleteTasklist, chooseList()),
  moveList: ({ modify, choose, chooseList }: User) => {
    const { projectId, tasklist, tasklistsIds } = chooseList();
    const position = choose([...(tasklistsIds ?? []).keys()]);
    return modify(projects.moveTasklist, {
      projectId,
      tasklist: { tasklist },
      targetTasklist: { position },
    });
  },
  moveListAway: ({ store, modify, choose, chooseList }: User) => {
    const list = chooseList();
    const target = choose(getProjects(store).filter(({ id }) => id !== list.projectId));
    return modify(projects.moveTasklistToProject, { ...list, targetProjectId: target.id });
  },

  moveItem: ({ app, modify, choose, chooseItem }: User) => {
    const { id: itemId } = chooseItem(({ project }) => !!project);
    const parentItemId = choose([null, ...app.select(projects.getOnlyFolders()).folders.map(({ id }) => id)]);
    const { items } = app.select(projects.getItems({ parentItemId }));
    const others = items.filter(({ id }) => id !== itemId);
    const position = choose([...others.keys(), others.length]);
    return modify(projects.moveItem, { moveFrom: { itemId }, moveTo: { parentItemId, position } });
  },
  createFolder: ({ app, modify, choose, name }: User) => {
    const onTop = app.select(projects.getItems()).items.filter(({ project }) => project);
    return modify(projects.createFolder, { name: name(), item: choose(onTop) as never });
  },
  renameFolder: ({ modify, chooseFolder, name }: User) =>
    modify(projects.renameItem, { itemId: chooseFolder().id, editedFolderName: name() }),
  colorItem: ({ modify, choose, chooseItem }: User) => {
    const item = chooseItem(() => true);
    const color = choose(['FF6A00', '0056FF', '00E38F'].filter((other) => other !== item.color));
    return modify(projects.updateItemColor, { itemId: item.id, color });
  },
  archiveFolder: ({ modify, chooseFolder }: User) =>
    modify(projects.archiveItem, { itemId: chooseFolder().id }),
  deleteFolder: ({ modify, chooseFolder }: User) =>
    modify(projects.deleteItem, { itemId: chooseFolder().id }),
  createProject: async ({ app, modify, name }: User) => {
    const { result } = await modify(projects.createProject, { accountId: emma.account, projectName: name() });
    await app.fetch(projects.fetchCurrentProject({ projectId: result.id }));
  },
  archiveProject: ({ modify, ofProject }: User) => modify(projects.archiveProject, ofProject()),
  deleteProject: ({ modify, ofProject }: User) => modify(projects.deleteProject, ofProject()),

  loadProject: ({ app, ofProject }: User) =>
    app.fetch(projects.fetchCurrentProject({ projectId: ofProject().projectId })),
  loadTask: ({ app, chooseTask }: User) => app.fetch(tasks.fetchTask(chooseTask().ofTask)),
  loadCompleted: ({ modify, chooseList }: User) => {
    const { projectId, tasklistId } = chooseList();
    return modify(projects.fetchTasksOnDemand, { projectId, completed: true, tasklist: tasklistId });
  },
  loadWorkspace: ({ app }: User) => app.fetch(fetchWorkspace()),
} satisfies Record<string, (user: User) => Promise<unknown>>;
export type ChangeName = keyof typeof changes;
export const changeNames = Object.keys(changes) as ChangeName[];
/** Others build on these: they count places, or do not do again what is done. So a refusal must be known at once. */
const builtOn: ReadonlySet<ChangeName> = new Set<ChangeName>([
  'unassign',
  'moveTask',
  'moveList',
  'moveItem',
  'deleteFolder',
  'deleteProject',
]);
const independent: ReadonlySet<ChangeName> = new Set<ChangeName>([
  'complete',
  'mark',
  'renameTask',
  'anchor',
  'renameList',
  'renameFolder',
  'colorItem',
  'loadProject',
  'loadTask',
  'loadCompleted',
  'loadWorkspace',
]);
/**
 * Whether the user goes on before the answer: with loads, and with changes that show at once. The results of others are
 * what the user goes on with.
 */
export const isInBackground = (name: ChangeName, isAccepted: boolean) =>
  independent.has(name) || (isAccepted && builtOn.has(name));
export const change = (app: App, name: ChangeName, choose: Choose) => changes[name](createUser(app, choose));
