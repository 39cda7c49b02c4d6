// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest';
import { fetchWorkspace } from '@/data/store/accounts/workspace.records';
import { fetchCurrentProject } from '@/data/store/projects/currentProject.records';
import { byRole, namesByRole, press, type } from '@/testing/draw';
import { drawInApp, settle } from '@/testing/drawInApp';
import { aMember, aProject, aTask, aTasklist, aUser, signedIn, world } from '@/testing/signedIn';
import { CreateBuzzModal } from './CreateBuzzModal';

const [tom, luc, gone] = [aUser(), aUser({ firstName: 'Luc' }), aUser({ firstName: 'Gus' })];
const anna = aMember();
const [paint, plaster] = [aTask({ members: [tom, anna] }), aTask({ name: 'Plaster' })];
const walls = aTasklist({ name: 'Walls', tasks: [paint, plaster] });
const house = aProject({
  members: [...[tom, luc, anna].map((who) => ({ who, level: 2 as const })), { who: gone, level: 0 }],
  tasklists: [walls, aTasklist({ name: 'Roof' })],
});

const open = async (taskId?: string) => {
  const { app, service } = await signedIn(
    world({ users: [tom, luc, gone], members: [anna], projects: [house] }),
  );
  await app.fetch(fetchWorkspace());
  await app.fetch(fetchCurrentProject({ projectId: house.id }));
  const setIsVisible = vi.fn();
  const subject = { projectId: house.id, tasklistId: taskId && walls.id, taskId };
  await drawInApp(app, <CreateBuzzModal isVisible setIsVisible={setIsVisible} {...subject} />);
  const send = async () => {
    await press(byRole('button', 'Send Buzz'));
    await settle();
  };
  return {
    app,
    setIsVisible,
    send,
    buzzesOf: ({ id }: { id: string }) => service.state.users.get(id)!.buzzes,
  };
};
const field = (name: string) => byRole('combobox', name);

it('goes to the users on a task, and keeps its note until it is sent', async () => {
  const { app, setIsVisible, send, buzzesOf } = await open(paint.id);
  expect(field('Which member?').textContent).toContain('All task members');
  expect(document.body.textContent).toContain('Have a look at House,\u00a0Walls,\u00a0Paint');
  await press(byRole('button', 'Add a personal note?'));
  await type(byRole('textbox', 'Add a personal note?'), 'Still wet');
  await press(byRole('button', 'Confirm'));

  app.answer('me/buzz/', null, 500);
  await send();
  expect(setIsVisible).not.toHaveBeenCalled();
  await send();
  expect(setIsVisible).toHaveBeenCalledWith(false);
  expect(buzzesOf(tom)).toMatchObject([
    { description: 'Still wet', tasklist: { id: walls.id }, task: { id: paint.id } },
  ]);
  expect(buzzesOf(luc)).toEqual([]);
});

it('cannot be sent to nobody, and offers only users who have access', async () => {
  await open(plaster.id);
  expect(byRole('button', 'Send Buzz').getAttribute('aria-disabled')).toBe('true');
  await press(field('Which member?'));
  expect(namesByRole('checkbox')).toEqual(['Emma Hart', 'Luc Okafor', 'Tom Okafor']);
});

it('goes to the whole project, and forgets the task of another list', async () => {
  const { send, buzzesOf } = await open();
  expect(field('Which member?').textContent).toContain('All project members');
  for (const [name, option] of [
    ['Which task list?', 'Walls'],
    ['Which task?', 'Plaster'],
    ['Which task list?', 'Roof'],
  ] as const) {
    await press(field(name));
    await press(byRole('radio', option));
  }
  await send();
  expect(buzzesOf(luc)).toMatchObject([{ tasklist: { name: 'Roof' }, task: null }]);
});
