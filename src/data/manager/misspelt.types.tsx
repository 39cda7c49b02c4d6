// Never run: the compiler must refuse what is marked, and nothing else.
import { fetcher, modifier, type RequestContext, selector } from './records';
import type { Store } from './storeTypes';
import { useFetchers } from './useFetchers';
import { useModifier, useModifiers } from './useModifiers';
import { useSelectors } from './useSelectors';

type TaskParam = { taskId: string };

const getTask = selector(({ store, param }: { store: Store; param: TaskParam }) => ({
  task: store.collections.get('tasks').getEntity(param.taskId),
}));
const getUser = selector(({ store }) => ({ user: store.root.getEntity() }));
const fetchTask = fetcher({ requestName: 'fetchTask', fetch: async (_: RequestContext<TaskParam>) => {} });
const renameTask = modifier({
  requestName: 'renameTask',
  modify: async ({ param }: RequestContext<TaskParam & { name: string }>) => param.name.length,
});
const logout = modifier({ requestName: 'logout', modify: async () => true });

export const useMisspelt = async (store: Store) => {
  const { task, user, ...others } = useSelectors([getTask({ taskId: '1' }), getUser()]);
  const texts: (string | null | undefined)[] = [task?.name, user.firstName];
  // @ts-expect-error no such field of a task
  task?.nmae;
  // @ts-expect-error no such field of the user
  user.fistName;
  // @ts-expect-error nobody selected it
  others.project;
  // @ts-expect-error no such parameter
  getTask({ id: '1' });

  const { fetching, abort } = useFetchers([fetchTask({ taskId: '1' })]);
  const isLoading: boolean = fetching.fetchTask === 'PENDING';
  // @ts-expect-error no such status
  fetching.fetchTask === 'LOADING';
  // @ts-expect-error no such fetcher
  abort('fetchTsak');
  // @ts-expect-error the parameter is missing
  fetchTask();

  const { modify, modifying } = useModifiers([renameTask, logout]);
  const length: number = await modify('renameTask', { taskId: '1', name: 'Paint' });
  const hasLeft: boolean = await modify('logout');
  // @ts-expect-error no such modifier
  modify('renameTsak', { taskId: '1', name: 'Paint' });
  // @ts-expect-error no such parameter
  modify('renameTask', { taskId: '1', nmae: 'Paint' });
  // @ts-expect-error the parameter of another modifier
  modify('renameTask');
  // @ts-expect-error no such modifier
  modifying.renameTsak;
  // @ts-expect-error a number is no name
  useModifier(renameTask).modify({ taskId: '1', name: 1 });

  // @ts-expect-error no such collection
  store.collections.get('taks');
  // @ts-expect-error no such field of a task
  store.collections.get('tasks').setEntity({ id: '1', nmae: 'Paint' });
  // @ts-expect-error an entity is written under its id
  store.collections.get('badges').setEntity({ id: '1' });
  // @ts-expect-error a name is no list
  store.collections.get('tasks').updateEntityArray('1', 'name', ['l1']);
  // @ts-expect-error no such field of the user
  store.root.setEntity({ fistName: 'Ana' });

  return { texts, isLoading, length, hasLeft };
};
