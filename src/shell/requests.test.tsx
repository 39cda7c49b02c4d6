// @vitest-environment happy-dom
import { act, type ReactNode } from 'react';
import { expect, test } from 'vitest';
import { failureOf, RequestError } from '@/data/manager/errors';
import { createAnswer, createManager, drawWith, shownText } from '@/data/manager/manager.fixtures';
import { fetcher, load, modifier } from '@/data/manager/records';
import { BadgePopupContext } from './badgePopup';
import { NetInfoContext } from './connectivity';
import { GlobalMessageContext } from './globalMessage';
import { type Navigate, NavigateContext } from './navigation';
import { ApiDataHandler, takeRefusal, useApiData, useModifier } from './requests';

const createShell = () => {
  const shown: unknown[] = [];
  const reported: unknown[] = [];
  const manager = createManager((error) => {
    if (failureOf(error) === 'lost') return;
    if (!(error instanceof RequestError && error.hasBeenHandled)) reported.push(error);
  });
  const show = (options: unknown) => void shown.push(options);
  const badgePopup = { display: show, close: () => {} };
  const message = { display: show, say: (message: string) => show({ message }), close: () => {} };
  const navigate = ((...place: unknown[]) => show(place)) as unknown as Navigate;
  const provide = (view: ReactNode, isConnected = true) => (
    <NetInfoContext value={{ isConnected }}>
      <BadgePopupContext value={badgePopup}>
        <GlobalMessageContext value={message}>
          <NavigateContext value={navigate}>{view}</NavigateContext>
        </GlobalMessageContext>
      </BadgePopupContext>
    </NetInfoContext>
  );
  return { manager, shown, reported, provide };
};

const unavailable = {
  message: 'The service is temporarily unavailable. Coming back in a minute!',
  reloadBtn: true,
};
const shownMessage = { message: 'Name taken' };

test.each([
  { error: new RequestError('No connection', { isLost: true }), shown: [], isReported: false },
  { error: new RequestError('', { isAborted: true }), shown: [], isReported: false },
  { error: new RequestError('', { status: 502 }), shown: [unavailable], isReported: false },
  { error: new RequestError('', { status: 503 }), shown: [unavailable], isReported: false },
  { error: new RequestError('', { status: 504 }), shown: [unavailable], isReported: false },
  {
    error: new RequestError('', { status: 404 }),
    shown: [['/not-found', { replace: true }]],
    isReported: false,
  },
  {
    error: new RequestError('', { status: 426 }),
    shown: [['/need-update', { replace: true }]],
    isReported: false,
  },
  { error: new RequestError('', { status: 428 }), shown: [], isReported: false },
  {
    error: new RequestError('Name taken', { status: 400, displayUserMessage: true }),
    shown: [shownMessage],
    isReported: false,
  },
  {
    error: new RequestError('Bad field', { status: 400, displayUserMessage: false }),
    shown: [],
    isReported: true,
  },
  { error: new RequestError('', { status: 401 }), shown: [], isReported: true },
  { error: new RequestError('', { status: 403 }), shown: [], isReported: true },
  { error: new RequestError('', { status: 500 }), shown: [], isReported: true },
  { error: new TypeError('Bug'), shown: [], isReported: true },
])('a fetch that fails with $error.name $error.data', async ({ error, shown, isReported }) => {
  const shell = createShell();
  const fetchTask = fetcher({ requestName: 'fetchTask', fetch: () => Promise.reject<void>(error) });
  const view = (
    <ApiDataHandler fetchers={[fetchTask()]}>{({ fetching }) => fetching.fetchTask}</ApiDataHandler>
  );
  await drawWith(shell.manager, shell.provide(view));
  expect(shownText()).toBe('FAILURE');
  expect(shell.shown).toEqual(shown);
  expect(shell.reported).toEqual(isReported ? [error] : []);
});

test('shows the badges that a change has won', async () => {
  const { manager, shown, provide } = createShell();
  let answer: object | undefined;
  const complete = modifier({ requestName: 'complete', modify: async () => answer });
  let run = () => Promise.resolve<unknown>(undefined);
  const View = () => {
    run = useModifier(complete).modify;
    return null;
  };
  await drawWith(manager, provide(<View />));
  for (answer of [undefined, { badgeIds: [] }, { badgeIds: [{ badgeId: 'b1' }] }]) await act(() => run());
  expect(shown).toEqual([{ badgeIds: [{ badgeId: 'b1' }] }]);
});

test('what could not be fetched offline is fetched when the connection returns, and only then', async () => {
  const { manager, provide } = createShell();
  const fetched: unknown[] = [];
  const createFetcher = <const Name extends string>(requestName: Name) =>
    fetcher({ requestName, fetch: async (_: { param?: string }) => fetched.push(requestName) });
  const fetchItems = createFetcher('fetchItems');
  const fetchTask = createFetcher('fetchTask');
  const view = (
    <ApiDataHandler fetchers={[fetchItems(), fetchTask('t1')]}>
      {({ fetching, isConnected }) => `${isConnected} ${JSON.stringify(fetching)}`}
    </ApiDataHandler>
  );
  const { redraw } = await drawWith(manager, provide(view, false));
  expect(shownText()).toBe('false {"fetchItems":"UNSENT","fetchTask":"UNSENT"}');
  await redraw(provide(view, true));
  expect(shownText()).toBe('true {"fetchItems":"SUCCESS","fetchTask":"SUCCESS"}');
  await redraw(provide(view, false));
  await redraw(provide(view, true));
  expect(fetched).toEqual(['fetchItems', 'fetchTask']);
});

const aMoment = () => act(() => new Promise((resolve) => setTimeout(resolve)));
const said = (message: string) => [{ message }];
const notSaved = said('Not saved. Please try again.');

test.each([
  { what: 'is forbidden', data: { status: 403 }, shown: notSaved },
  { what: 'breaks the service', data: { status: 500 }, shown: notSaved },
  {
    what: 'is lost',
    data: { isLost: true },
    shown: said('The connection was lost. This may not have been saved.'),
  },
  { what: 'is aborted', data: { isLost: true, isAborted: true }, shown: [] },
  { what: 'has a message', data: { status: 400, displayUserMessage: true }, shown: [shownMessage] },
  { what: 'finds nothing', data: { status: 404 }, shown: [['/not-found', { replace: true }]] },
  { what: 'finds nothing when its screen is left', data: { status: 404 }, isLeft: true, shown: notSaved },
  { what: 'finds nothing in the background', data: { status: 404 }, isInBackground: true, shown: [] },
  { what: 'only loads', data: { status: 500 }, isLoad: true, shown: said('This could not be loaded.') },
])('what is run and $what', async ({ data, shown, isLeft, isInBackground, isLoad }) => {
  const shell = createShell();
  const answer = createAnswer();
  const send = (_: { param: undefined }) => answer.promise;
  const record = isLoad
    ? load({ requestName: 'it', fetch: send })
    : modifier({ requestName: 'it', modify: send });
  let run = async (_: 'it') => true;
  const View = () => {
    run = useApiData({ modifiers: [record], isInBackground }).run;
    return null;
  };
  const { redraw } = await drawWith(shell.manager, shell.provide(<View />));
  const { outcome } = await act(async () => ({ outcome: run('it') }));
  if (isLeft) await redraw(null);
  await answer.fail(new RequestError('Name taken', data));
  await aMoment();
  expect(await outcome).toBe(false);
  expect(shell.shown).toEqual(shown);
});

test('a refusal that the screen takes on gets no general message', async () => {
  const { manager, shown, provide } = createShell();
  const error = new RequestError('', { status: 403 });
  const invite = modifier({ requestName: 'invite', modify: () => Promise.reject<void>(error) });
  let modify = () => Promise.resolve<unknown>(undefined);
  const View = () => {
    modify = useModifier(invite).modify;
    return null;
  };
  await drawWith(manager, provide(<View />));
  expect(await act(() => modify().catch((error) => takeRefusal(error, 'forbidden')))).toBe(true);
  await aMoment();
  expect(shown).toEqual([]);
});

test('what a view waits for is loading, failed or there, and an earlier failure says nothing', async () => {
  const { manager, shown, provide } = createShell();
  const answers: ReturnType<typeof createAnswer>[] = [];
  const fetchTask = fetcher({
    requestName: 'fetchTask',
    fetch: (_: { param: string }) => answers[answers.push(createAnswer()) - 1]!.promise,
  });
  const drawn: string[] = [];
  let retry = () => {};
  const View = ({ id }: { id: string }) => {
    const { load } = useApiData({ fetchers: [fetchTask(id)] });
    retry = load.retry;
    if (drawn.at(-1) !== load.status) drawn.push(load.status);
    return null;
  };
  const { redraw } = await drawWith(manager, provide(<View id="a" />));
  await redraw(provide(<View id="b" />));
  await answers[0]!.fail(new RequestError('', { status: 404 }));
  await answers[1]!.fail(new RequestError('', { status: 500 }));
  expect(drawn.splice(0)).toEqual(['loading', 'failed']);

  await redraw(provide(<View id="a" />));
  await answers[2]!.fail(new RequestError('', { status: 500 }));
  await act(async () => retry());
  await answers[3]!.arrive(null);
  await redraw(provide(<View key="again" id="a" />));
  await answers[4]!.fail(new RequestError('', { status: 500 }));
  expect(drawn.splice(0)).toEqual(['loading', 'failed', 'loading', 'there']);

  await redraw(provide(<View id="c" />, false));
  expect(drawn).toEqual(['failed']);
  expect(shown).toEqual([]);
});
