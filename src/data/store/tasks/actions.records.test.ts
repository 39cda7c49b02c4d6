import { expect, test } from 'vitest';
import { permissionLevel } from '@/data/model';
import { aMember, aProject, aTask, world } from '@/testing/signedIn';
import { openStandIn } from '../exchanges.fixtures';
import {
  assignAction,
  createAction,
  moveAction,
  renameAction,
  toggleDoneAction,
  updateAction,
} from './actions.records';
import { openTask } from './openTask.fixtures';

const anna = aMember({ name: 'Anna Berg' });
const paint = aTask({ actions: ['Buy', 'Cover', 'Stir'] });
const house = aProject({ tasks: [paint] });

const open = async () => {
  const opened = await openTask(world({ members: [anna], projects: [house] }), house, paint);
  const { collections, getTask, ofTask } = opened;
  const getActions = () => collections.get('taskActions').getEntities(getTask().actionsIds);
  const names = () => getActions().map(({ name }) => name);
  return { ...opened, getActions, names, ofFirst: { ...ofTask, actionId: getActions()[0]!.id } };
};

test('an answer may bring several new actions', async () => {
  const { app, ofTask, getTask, getEvents, names } = await open();
  app.answer('actions/', [
    { id: 'roll', name: 'Roll', done: true, member: null },
    { id: 'dry', name: 'Dry', done: false, member: null },
  ]);
  await app.modify(createAction, { ...ofTask, name: 'Roll\nDry' });
  expect(names()).toEqual(['Buy', 'Cover', 'Stir', 'Roll', 'Dry']);
  expect(getTask()).toMatchObject({ actionCount: 5, actionsDoneIds: ['roll'], actionDoneCount: 1 });
  expect(getEvents().map(({ description }) => description)).toEqual(['Dry', 'Roll']);
});

test('a tick, a new name and a move show at once, and a refusal takes back only its own', async () => {
  const { app, ofTask, ofFirst, getTask, getEvents, names } = await open();
  app.answer(`${ofFirst.actionId}/`, null, 400);
  const tick = app.late(() => app.modify(toggleDoneAction, { ...ofFirst, done: true }));
  const others = [
    app.modify(renameAction, { ...ofFirst, name: 'Order' }),
    app.modify(moveAction, {
      ...ofTask,
      moveFrom: { action: { id: ofFirst.actionId } },
      moveTo: { position: 2 },
    }),
  ];
  expect(getTask()).toMatchObject({ actionsDoneIds: [ofFirst.actionId], actionDoneCount: 1 });
  expect(names()).toEqual(['Cover', 'Stir', 'Order']);
  expect(getEvents().slice(1)).toMatchObject([
    { params: { actionName: 'Order', oldActionName: 'Buy' } },
    { description: 'True' },
  ]);

  tick.arrive();
  await expect(tick.running).rejects.toThrow();
  await Promise.all(others);
  expect(getTask()).toMatchObject({ actionsDoneIds: [], actionDoneCount: 0 });
  expect(names()).toEqual(['Cover', 'Stir', 'Order']);
});

test('who gets an action joins task and project, and stays there without it', async () => {
  const { app, collections, ofFirst, getTask, getActions, getEvents } = await open();
  await app.modify(assignAction, { ...ofFirst, memberId: anna.id, permission: permissionLevel.readOnly });
  expect(getActions()[0]?.memberId).toBe(anna.id);
  expect(collections.get('projects').getEntity(house.id)?.members).toContainEqual(
    expect.objectContaining({ memberId: anna.id, permissionId: permissionLevel.readOnly }),
  );

  await app.modify(assignAction, { ...ofFirst, memberId: null });
  expect(getActions()[0]?.memberId).toBeNull();
  expect(getTask().assignedMembersIds).toEqual([anna.id]);
  expect(getEvents()[0]?.params).toMatchObject({ username: 'Anna Berg' });
});

test('an action that is changed as a whole is counted, and brings its member to the task', async () => {
  const { app, getTask, answer } = await openStandIn({ actions: ['Buy'] });
  const [actionId = ''] = getTask().actionsIds ?? [];
  answer({ id: actionId, name: 'Buy', done: true, member: { id: 'm' } });
  await app.modify(updateAction, { projectId: 'p', taskId: 't', actionId, done: true, memberId: 'm' });
  expect(getTask()).toMatchObject({ actionDoneCount: 1, assignedMembersIds: ['m'] });
});
