/*
 * Lets a view run its modifiers by name and counts the runs under way for each. `run` wraps
 * `modify`, which finds the record, works out the parameter, sends it through the manager and then
 * calls the success or the error handler. These functions are built once per mounted view, so they
 * read the newest records and handlers from a ref that is rewritten at every drawing. A second ref
 * tells whether the view is still mounted.
 */
import { useEffect, useRef, useState } from 'react';
import { useDataManager } from './DataProvider';
import { UserHasGone } from './errors';
import type { ModifierRecord } from './records';
import { makeController, type RequestHandlers } from './requests';
import { untracked } from './tracking';

type Modifiers = readonly ModifierRecord[];
type ByName<Records extends Modifiers> = { [Record in Records[number] as Record['requestName']]: Record };

type Answer<Record> = Record extends ModifierRecord<any, any, any, infer Response> ? Response : never;
type OnDone<Response> = (response: Response) => void;
/** A record without a parameter is run without one. */
type Arguments<Record> =
  Record extends ModifierRecord<any, infer Raw, any, any>
    ? undefined extends Raw
      ? [rawParam?: Raw, onDone?: OnDone<Answer<Record>>]
      : [rawParam: Raw, onDone?: OnDone<Answer<Record>>]
    : never;

export type Modify<Records extends Modifiers> = <Name extends keyof ByName<Records>>(
  key: Name,
  ...args: Arguments<ByName<Records>[Name]>
) => Promise<Answer<ByName<Records>[Name]>>;

/** Never fails: it tells whether the change was done, to those who care. */
export type Run<Records extends Modifiers> = <Name extends keyof ByName<Records>>(
  key: Name,
  ...args: Arguments<ByName<Records>[Name]>
) => Promise<boolean>;

export type Running<Records extends Modifiers> = { readonly [Name in keyof ByName<Records>]: boolean };

/** Runs modifiers on demand. `modify` gives the answer or fails; `run` is for changes that nobody waits for. */
export const useModifiers = <const Records extends Modifiers>(
  modifiers: Records,
  handlers: RequestHandlers = {},
) => {
  const manager = useDataManager();
  // Counts instead of flags: with two runs of one name under way, the first to end takes 2 down to
  // 1, and `modifying` stays true until the second ends.
  const [running, setRunning] = useState<Record<string, number>>({});
  const latest = useRef({ modifiers, handlers });
  latest.current = { modifiers, handlers };

  const isOpen = useRef(true);
  useEffect(() => {
    // React's Strict Mode runs the cleanup and then the effect again on mounting; without this
    // line the flag would stay false in an open view.
    isOpen.current = true;
    return () => {
      isOpen.current = false;
    };
  }, []);

  const [{ run, modify, abort }] = useState(() => {
    const store = manager.getStore();
    const isSameUser = manager.untilReset();
    const controllers = new Map<string, ReturnType<typeof makeController>>();
    const count = (key: string, difference: number) =>
      setRunning((counts) => ({ ...counts, [key]: (counts[key] ?? 0) + difference }));

    const modify = async (key: string, rawParam?: unknown, onDone?: OnDone<unknown>) => {
      const { modifiers, handlers } = latest.current;
      const modifier = modifiers.find(({ requestName }) => requestName === key);
      // Rejects before the count goes up and before a handler is called; through `run` it becomes
      // a logged error and false.
      if (!modifier) throw new Error(`This view has no modifier "${key}"`);
      // A later step of something that a view began for a user who has gone.
      if (!isOpen.current && !isSameUser()) throw new UserHasGone();
      const visit = handlers.beginVisit?.();
      // Without a visit the callback is called even after the view has closed; with one it is
      // dropped once the view has closed or the visit has moved on.
      const goOn = (response: unknown) => {
        if (!visit || (isOpen.current && !visit.hasMovedOn())) onDone?.(response);
      };
      let param = untracked(rawParam);
      let response: unknown;
      // Raised before the `try` and lowered once on either way out, so a `getParam` that throws
      // also leaves the count as it was.
      count(key, 1);
      try {
        if (modifier.getParam) param = modifier.getParam({ store, rawParam: param });
        const controller = makeController(modifier);
        // The map holds one controller per name, that of the run started last, and this is the one
        // `abort` reaches.
        controllers.set(key, controller);
        response = await manager.modify(modifier, param, controller, onDone && goOn);
      } catch (error) {
        count(key, -1);
        const kind = modifier.isLoad ? 'load' : 'change';
        // `param` is the result of `getParam`, or still the unwrapped raw one if `getParam` itself
        // threw. Without a visit, `isShown` depends on the mounted flag alone.
        handlers.errorHandler?.({ store, error, param, kind, isShown: isOpen.current && !visit?.hasLeft() });
        throw error;
      }
      // Stands after the `try`, so an error from the success handler neither reaches the error
      // handler nor lowers the count twice.
      count(key, -1);
      handlers.successHandler?.({ store, response, param });
      return response;
    };
    const run = async (...call: Parameters<typeof modify>) => {
      try {
        // The `await` matters: without it a rejection would pass by the `catch` and reach the
        // caller.
        await modify(...call);
        return true;
      } catch (error) {
        manager.logError(error);
        return false;
      }
    };
    return { run, modify, abort: (key: string) => controllers.get(key)?.abort() };
  });

  return {
    run: run as Run<Records>,
    modify: modify as Modify<Records>,
    modifying: Object.fromEntries(
      modifiers.map(({ requestName }) => [requestName, (running[requestName] ?? 0) > 0]),
    ) as Running<Records>,
    abort: abort as (key: keyof ByName<Records>) => void,
  };
};

export const useModifier = <Record extends ModifierRecord>(modifier: Record, handlers?: RequestHandlers) => {
  const { run, modify, modifying, abort } = useModifiers([modifier], handlers);
  const name = modifier.requestName;
  return {
    run: (...args: Arguments<Record>) => (run as any)(name, ...args) as Promise<boolean>,
    modify: (...args: Arguments<Record>) => (modify as any)(name, ...args) as Promise<Answer<Record>>,
    modifying: (modifying as Running<Modifiers>)[name] === true,
    abort: () => abort(name as never),
  };
};
