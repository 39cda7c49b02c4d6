// @vitest-environment happy-dom
import { act } from 'react';
import { expect, it, vi } from 'vitest';
import type { Clients } from '@/data/manager/clients';
import { createAnswer } from '@/data/manager/manager.fixtures';
import { type ConnectionRecord, fetcher, modifier, selector } from '@/data/manager/records';
import { draw } from '@/testing/draw';
import { dataCollections, dataManager } from '..';
import type { LegacyDataHandlerProps, LegacyHandledData } from './LegacyDataHandler';

const { DataProvider, DataHandler } = dataManager;
type Props = Omit<LegacyDataHandlerProps, 'children'>;

const drawHandler = async (first: Props) => {
  const logError = vi.fn();
  const handed: LegacyHandledData[] = [];
  const view = (props: Props | null) => (
    <DataProvider {...dataCollections} clients={{} as Clients} logError={logError}>
      {props && <DataHandler {...props}>{(data) => void handed.push(data)}</DataHandler>}
    </DataProvider>
  );
  const { redraw } = await draw(view(first));
  return { logError, shown: () => handed.at(-1)!, give: (props: Props | null) => redraw(view(props)) };
};

it('shows what a fetch brings, and fetches for a fetcher that comes later but not for its own changes', async () => {
  const [answer, saving] = [createAnswer<string>(), createAnswer<void>()];
  const fetch = vi.fn(() => answer.promise);
  const fetchName = fetcher({
    requestName: 'fetchName',
    fetch,
    onSuccess: ({ store, response }) => store.root.setEntity({ firstName: response }),
  });
  const selectors = [selector(({ store }) => ({ name: store.root.getEntity().firstName }))()];
  const modifiers = { save: modifier({ requestName: 'save', modify: () => saving.promise }) };
  const errorHandler = vi.fn();
  const { shown, give } = await drawHandler({ selectors });

  await give({ selectors, modifiers, errorHandler, fetchers: { fetchName: fetchName() } });
  expect(shown()).toMatchObject({
    fetching: { fetchName: 'PENDING' },
    requesting: true,
    currentRequestsCounter: 1,
  });
  await answer.arrive('Emma');
  expect(shown()).toMatchObject({ data: { name: 'Emma' }, requesting: false });

  let outcome: Promise<unknown> | undefined;
  await act(async () => {
    outcome = shown().modify!('save').catch((error) => error);
  });
  expect(shown().modifying).toEqual({ save: true });
  await saving.fail('refused');
  expect([await outcome, shown().modifying]).toEqual(['refused', { save: false }]);
  expect([fetch.mock.calls.length, errorHandler.mock.calls.length]).toEqual([1, 1]);
});

it('aborts what it waits for when it closes', async () => {
  const wait = fetcher({
    requestName: 'wait',
    abortControllerName: 'waiting',
    fetch: (_, controller) =>
      new Promise((_, reject) => controller!.signal.addEventListener('abort', () => reject('aborted'))),
  });
  const { give, logError } = await drawHandler({ fetchers: { wait: wait() } });
  await give(null);
  expect(logError).toHaveBeenCalledWith('aborted');
});

it('closes every connection that it has opened', async () => {
  const events: string[] = [];
  const to = (param: string): Props => {
    const news: ConnectionRecord = {
      connectionName: 'news',
      param,
      open: () => events.push(`open ${param}`),
      close: () => events.push(`close ${param}`),
      onReceive: () => false,
    };
    return { connections: { news } };
  };
  const { give } = await drawHandler(to('a'));
  for (const props of [to('a'), to('b'), {}, to('c'), null]) await give(props);
  expect(events.join(', ')).toBe('open a, close a, open b, close b, open c, close c');
});
