// @vitest-environment happy-dom
import { act } from 'react';
import { expect, test } from 'vitest';
import { createAnswer, createManager, drawWith, shownText } from './manager.fixtures';
import { fetcher, modifier, type RequestContext, selector } from './records';
import type { Store } from './storeTypes';
import { useFetchers } from './useFetchers';
import { useModifiers } from './useModifiers';
import { useSelectors } from './useSelectors';

const getTask = selector(({ store, param }: { store: Store; param: { taskId: string } }) => ({
  task: store.collections.get('tasks').getEntity(param.taskId),
}));
const getUser = selector(({ store }) => ({ user: store.root.getEntity() }));

test('a view fetches, selects and modifies', async () => {
  const manager = createManager();
  const answer = createAnswer<{ id: string; name: string }>();
  const fetchTask = fetcher({
    requestName: 'fetchTask',
    fetch: (_: RequestContext<{ taskId: string }>) => answer.promise,
    onSuccess: ({ store, response }) => store.collections.get('tasks').setEntity(response),
  });
  const renameTask = modifier({
    requestName: 'renameTask',
    modify: async ({ param }: RequestContext<{ taskId: string; name: string }>) => param.name.length,
    onSuccess: ({ store, param }) =>
      store.collections.get('tasks').setEntity({ id: param.taskId, name: param.name }),
  });

  let modify: ReturnType<typeof useModifiers<[typeof renameTask]>>['modify'];
  const Task = () => {
    const { task, user } = useSelectors([getTask({ taskId: '1' }), getUser()]);
    const { fetching } = useFetchers([fetchTask({ taskId: '1' })]);
    const modifiers = useModifiers([renameTask]);
    modify = modifiers.modify;
    return `${fetching.fetchTask} ${modifiers.modifying.renameTask} ${task?.name} ${user.id}`;
  };

  await drawWith(manager, <Task />);
  expect(shownText()).toBe('PENDING false undefined undefined');
  await answer.arrive({ id: '1', name: 'Paint' });
  expect(shownText()).toBe('SUCCESS false Paint undefined');
  const length = await act(() => modify('renameTask', { taskId: '1', name: 'Glue' }));
  expect(length).toBe(4);
  expect(shownText()).toBe('SUCCESS false Glue undefined');
});
