import type { Id } from '@/data/model/server';
import { type App, emma } from '@/testing/signedIn';
import { getFlatItems } from '../projects/items.records';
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

/** Somebody at the screen, with the choices that most changes begin with. */
export const createUser = (app: App, choose: Choose) => {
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
    const { items } = app.select(getFlatItems({ withFolders: true }));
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
export type User = ReturnType<typeof createUser>;
