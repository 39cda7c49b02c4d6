// @vitest-environment happy-dom
import { act } from 'react';
import { Pressable } from 'react-native';
import { expect, test, vi } from 'vitest';
import { byRole, press } from '@/testing/draw';
import { DataHandler } from './DataHandler';
import { RequestError } from './errors';
import { createAnswer, createManager, drawWith, shownText } from './manager.fixtures';
import { fetcher, modifier, type RequestContext, selector } from './records';
import type { Store } from './storeTypes';
import { useCurrentRequestCounter } from './useCurrentRequestCounter';
import { useData } from './useData';
import { useFetcher, useFetchers } from './useFetchers';
import { useMemoizedValue } from './useMemoizedValue';
import { useModifier, useModifiers } from './useModifiers';
import { useSelector, useSelectors } from './useSelectors';

const getTask = selector(({ store, param }: { store: Store; param: { taskId: string } }) => ({
  task: store.collections.get('tasks').getEntity(param.taskId),
}));
const getUser = selector(({ store }) => ({ user: store.root.getEntity() }));

const setTask = modifier({
  requestName: 'setTask',
  modify: async (_: RequestContext<{ id: string; name?: string; completion?: number }>) => {},
  onSuccess: ({ store, param }) => store.collections.get('tasks').setEntity(param),
});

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

test('a view selects again only what it selected, and is drawn again only for what it reads', async () => {
  const manager = createManager();
  const select = vi.fn(getTask.select);
  const getCountedTask = selector(select);
  const write = (fields: { id: string; name?: string; completion?: number }) =>
    act(() => manager.modify(setTask, fields));
  const Task = () => {
    const { task } = useSelector(getCountedTask({ taskId: '1' }));
    draws++;
    return task?.name;
  };
  let draws = 0;
  await write({ id: '1', name: 'Paint' });
  await drawWith(manager, <Task />);

  draws = 0;
  select.mockClear();
  await write({ id: '2', name: 'Other' });
  expect(select).not.toHaveBeenCalled();
  await write({ id: '1', completion: 50 });
  expect(select).toHaveBeenCalled();
  expect(draws).toBe(0);
  await write({ id: '1', name: 'Glue' });
  expect(shownText()).toBe('Glue');
});

test('a selector that fails keeps neither the other views nor the change from going on', async () => {
  const logError = vi.fn();
  const manager = createManager(logError);
  const getLength = selector(({ store }) => {
    const task = store.collections.get('tasks').getEntity('1');
    return { length: task && task.name!.length };
  });
  const Length = () => useSelector(getLength()).length;
  const Name = () => useSelector(getTask({ taskId: '1' })).task?.name === null && 'No name';
  await drawWith(manager, [<Length key="1" />, <Name key="2" />]);
  await act(() => manager.modify(setTask, { id: '1', name: null as never }));
  expect(shownText()).toBe('No name');
  expect(logError).toHaveBeenCalledWith(expect.any(TypeError));
});

test('what depends on the time is selected again when a quarter of an hour has passed', async () => {
  vi.useFakeTimers({ now: new Date('2026-03-09T08:10:00'), toFake: ['Date'] });
  const manager = createManager();
  const getMinutes = selector(({ store }) => ({ minutes: store.now.getMinutes() }));
  const Clock = () => useSelector(getMinutes()).minutes;
  await drawWith(manager, <Clock />);
  expect(shownText()).toBe('0');
  vi.setSystemTime(new Date('2026-03-09T08:16:00'));
  await act(async () => manager.updateNow());
  expect(shownText()).toBe('15');
  vi.useRealTimers();
});

test('a fetcher runs at first and whenever its parameter is another one', async () => {
  const manager = createManager();
  const params: unknown[] = [];
  const fetch = async ({ param }: RequestContext<unknown>) => params.push(param);
  const fetchTask = fetcher({ requestName: 'fetchTask', fetch });
  const fetchMore = fetcher({
    requestName: 'fetchMore',
    fetch,
    hasParamChanged: (param, previous) => (param as number) > ((previous as number) ?? 0),
  });
  const View = ({ param }: { param: unknown }) => {
    useFetchers([fetchTask(param), fetchMore(param)]);
    return null;
  };
  const { redraw } = await drawWith(manager, <View param={undefined} />);
  const drawnWith = async (param: unknown) => {
    params.length = 0;
    await redraw(<View param={param} />);
    return [...params];
  };
  expect(params).toEqual([undefined, undefined]);
  expect(await drawnWith(2)).toEqual([2, 2]);
  expect(await drawnWith(1)).toEqual([1]);
  expect(await drawnWith(undefined)).toEqual([]);
  expect(await drawnWith(1)).toEqual([1, 1]);
  expect(await drawnWith({ id: '1' })).toEqual([{ id: '1' }]);
  // Views build such parameters at every drawing, and a request draws them again.
  expect(await drawnWith({ id: '1' })).toEqual([]);
});

test('closing a view aborts its own fetches, not those of the next one', async () => {
  const manager = createManager(() => {});
  const signals: AbortSignal[] = [];
  const load = (options: { singleRequest?: boolean }) =>
    fetcher({
      ...options,
      requestName: 'fetchTask',
      abortControllerName: `CLOSING_${options.singleRequest}`,
      fetch: (_: RequestContext<{ id: string } | undefined>, controller) => {
        signals.push(controller!.signal);
        return new Promise(() => {});
      },
    });
  const View = ({ fetchTask }: { fetchTask: ReturnType<typeof load> }) => {
    useFetchers([fetchTask()]);
    return null;
  };
  for (const fetchTask of [load({}), load({ singleRequest: true })]) {
    signals.length = 0;
    const { redraw } = await drawWith(manager, <View key="1" fetchTask={fetchTask} />);
    expect(signals.map(({ aborted }) => aborted)).toEqual([false]);
    await redraw(<View key="2" fetchTask={fetchTask} />);
    expect(signals.map(({ aborted }) => aborted)).toEqual([true, false]);
    await redraw(null);
    expect(signals.map(({ aborted }) => aborted)).toEqual([true, true]);
  }
});

test('closing a view aborts what still runs, also when a request of the same name has ended', async () => {
  const answers = [createAnswer(), createAnswer(), createAnswer()];
  const signals: AbortSignal[] = [];
  const fetchTask = fetcher({
    requestName: 'fetchTask',
    abortControllerName: 'SHARED',
    fetch: ({ param }: RequestContext<{ index: number }>, controller) => {
      signals.push(controller!.signal);
      return answers[param.index]!.promise;
    },
  });
  const View = ({ index }: { index: number }) => {
    useFetchers([fetchTask({ index })]);
    return null;
  };
  const { redraw } = await drawWith(createManager(), <View index={0} />);
  await redraw(<View index={1} />);
  await redraw(<View index={2} />);
  await answers[1]!.arrive(undefined);
  await redraw(null);
  expect(signals[2]!.aborted).toBe(true);
});

/** Like a request that nobody answers: it ends only when it is aborted. */
const untilAborted = (_: RequestContext<undefined>, controller?: AbortController) =>
  new Promise<void>((_, reject) => {
    controller!.signal.addEventListener('abort', () => reject(controller!.signal.reason));
  });
const fetchForever = fetcher({
  requestName: 'fetchForever',
  abortControllerName: 'LOAD',
  fetch: untilAborted,
});
const saveForever = modifier({
  requestName: 'saveForever',
  abortControllerName: 'SAVE',
  modify: untilAborted,
});

const Action = ({ name, onPress }: { name: string; onPress: () => unknown }) => (
  <Pressable role="button" aria-label={name} onPress={() => void onPress()} />
);
const shownAfter = async (name: string) => {
  await press(byRole('button', name));
  return shownText();
};

test('a data handler aborts the request that is named, and the count of requests follows', async () => {
  const errorHandler = vi.fn();
  const Count = () => useCurrentRequestCounter();
  await drawWith(
    createManager(() => {}),
    <DataHandler fetchers={[fetchForever()]} modifiers={[saveForever]} errorHandler={errorHandler}>
      {({ fetching, modifying, requesting, run, abort }) => (
        <>
          {`${fetching.fetchForever} ${modifying.saveForever} ${requesting} `}
          <Count />
          <Action name="Save" onPress={() => run('saveForever')} />
          <Action name="Stop loading" onPress={() => abort('fetchForever')} />
          <Action name="Stop saving" onPress={() => abort('saveForever')} />
        </>
      )}
    </DataHandler>,
  );
  expect(shownText()).toBe('PENDING false true 1');
  expect(await shownAfter('Save')).toBe('PENDING true true 2');
  expect(await shownAfter('Stop loading')).toBe('FAILURE true true 1');
  expect(await shownAfter('Stop saving')).toBe('FAILURE false false 0');
  expect(errorHandler.mock.calls.map(([{ kind }]) => kind)).toEqual(['fetch', 'change']);
});

test('the binding of a single record aborts without being told a name', async () => {
  const View = () => {
    const loading = useFetcher(fetchForever());
    const saving = useModifier(saveForever);
    return (
      <>
        {`${loading.fetching} ${saving.modifying}`}
        <Action name="Save" onPress={() => saving.run()} />
        <Action name="Stop loading" onPress={loading.abort} />
        <Action name="Stop saving" onPress={saving.abort} />
      </>
    );
  };
  await drawWith(
    createManager(() => {}),
    <View />,
  );
  expect(await shownAfter('Save')).toBe('PENDING true');
  expect(await shownAfter('Stop saving')).toBe('PENDING false');
  expect(await shownAfter('Stop loading')).toBe('FAILURE false');
});

test('a failed change goes to the handler and back to the caller, when it no longer runs', async () => {
  const manager = createManager();
  const error = new RequestError('Refused', { status: 400 });
  const answer = createAnswer();
  const handled: unknown[] = [];
  const rename = modifier({
    requestName: 'rename',
    getParam: ({ rawParam }: { rawParam: string }) => rawParam.trim(),
    modify: () => answer.promise,
  });
  let modify: (name: string) => Promise<unknown>;
  const View = () => {
    const renaming = useModifier(rename, {
      errorHandler: ({ error, param }) => handled.push([error, param]),
    });
    modify = renaming.modify;
    return String(renaming.modifying);
  };
  await drawWith(manager, <View />);
  let caught: unknown;
  await act(async () => {
    modify(' Paint ').catch((reason) => {
      caught = reason;
    });
  });
  expect(shownText()).toBe('true');
  await answer.fail(error);
  expect(shownText()).toBe('false');
  expect(caught).toBe(error);
  expect(handled).toEqual([[error, 'Paint']]);
});

test('a value that is built anew stays the same until something in it changes that is read', async () => {
  const seen = new Set<object>();
  const View = ({ name, age }: { name: string; age: number }) => {
    const person = useMemoizedValue({ name, age });
    seen.add(person);
    return person.name;
  };
  const { redraw } = await drawWith(createManager(), <View name="Ana" age={1} />);
  seen.clear();
  await redraw(<View name="Ana" age={1} />);
  await redraw(<View name="Ana" age={2} />);
  expect(seen.size).toBe(1);
  await redraw(<View name="Bo" age={2} />);
  expect(seen.size).toBe(2);
  expect(shownText()).toBe('Bo');
});

test('a view gets nothing that it did not ask for', async () => {
  const handed: object[] = [];
  const View = () => {
    handed.push(useData({}), useData({ fetchers: [] }), useData({ selectors: [getUser()] }));
    return null;
  };
  await drawWith(createManager(), <View />);
  expect(handed.slice(0, 3).map(Object.keys)).toEqual([
    ['currentRequestsCounter'],
    ['fetching', 'load', 'abort', 'requesting', 'currentRequestsCounter'],
    ['data', 'currentRequestsCounter'],
  ]);
});
