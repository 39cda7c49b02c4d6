import { useRef, useState } from 'react';
import { useDataManager } from './DataProvider';
import type { ModifierRecord } from './records';
import { makeController, type RequestHandlers } from './requests';
import { untracked } from './tracking';

type Modifiers = readonly ModifierRecord[];
type ByName<Records extends Modifiers> = { [Record in Records[number] as Record['requestName']]: Record };

type Answer<Record> = Record extends ModifierRecord<any, any, any, infer Response> ? Response : never;
/** A record without a parameter is run without one. */
type Arguments<Record> =
  Record extends ModifierRecord<any, infer Raw, any, any>
    ? undefined extends Raw
      ? [rawParam?: Raw, onDone?: () => void]
      : [rawParam: Raw, onDone?: () => void]
    : never;

export type Modify<Records extends Modifiers> = <Name extends keyof ByName<Records>>(
  key: Name,
  ...args: Arguments<ByName<Records>[Name]>
) => Promise<Answer<ByName<Records>[Name]>>;

export type Running<Records extends Modifiers> = { readonly [Name in keyof ByName<Records>]: boolean };

/** Runs modifiers on demand. Their failures go back to the caller of `modify`. */
export const useModifiers = <const Records extends Modifiers>(
  modifiers: Records,
  handlers: RequestHandlers = {},
) => {
  const manager = useDataManager();
  const [running, setRunning] = useState<Record<string, number>>({});
  const latest = useRef({ modifiers, handlers });
  latest.current = { modifiers, handlers };

  const [{ modify, abort }] = useState(() => {
    const store = manager.getStore();
    const controllers = new Map<string, ReturnType<typeof makeController>>();
    const count = (key: string, difference: number) =>
      setRunning((counts) => ({ ...counts, [key]: (counts[key] ?? 0) + difference }));

    const run = async (modifier: ModifierRecord, param: unknown, onDone?: () => void) => {
      const controller = makeController(modifier);
      controllers.set(modifier.requestName, controller);
      return manager.modify(modifier, param, controller, onDone);
    };

    return {
      modify: async (key: string, rawParam?: unknown, onDone?: () => void) => {
        const { modifiers, handlers } = latest.current;
        const modifier = modifiers.find(({ requestName }) => requestName === key);
        if (!modifier) throw new Error(`This view has no modifier "${key}"`);
        let param = untracked(rawParam);
        let response: unknown;
        count(key, 1);
        try {
          if (modifier.getParam) param = modifier.getParam({ store, rawParam: param });
          response = await run(modifier, param, onDone);
        } catch (error) {
          count(key, -1);
          handlers.errorHandler?.({ store, error, param });
          throw error;
        }
        count(key, -1);
        handlers.successHandler?.({ store, response, param });
        return response;
      },
      abort: (key: string) => controllers.get(key)?.abort(),
    };
  });

  return {
    modify: modify as Modify<Records>,
    modifying: Object.fromEntries(
      modifiers.map(({ requestName }) => [requestName, (running[requestName] ?? 0) > 0]),
    ) as Running<Records>,
    abort: abort as (key: keyof ByName<Records>) => void,
  };
};

export const useModifier = <Record extends ModifierRecord>(modifier: Record, handlers?: RequestHandlers) => {
  const { modify, modifying, abort } = useModifiers([modifier], handlers);
  const name = modifier.requestName;
  return {
    modify: (...args: Arguments<Record>) => (modify as any)(name, ...args) as Promise<Answer<Record>>,
    modifying: (modifying as Running<Modifiers>)[name] === true,
    abort: () => abort(name as never),
  };
};
