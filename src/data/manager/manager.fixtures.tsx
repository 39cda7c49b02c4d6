import { act, type ReactNode, StrictMode } from 'react';
import { collectionsDefs, rootDef } from '@/data/model';
import { draw } from '@/testing/draw';
import type { Clients } from './clients';
import { DataManager } from './DataManager';
import { DataManagerContext } from './DataProvider';

export const createManager = (logError: (error: unknown) => void = console.error) =>
  new DataManager({ rootDef, collectionsDefs, clients: {} as Clients, logError });

/** An answer that arrives when the test says so. */
export const createAnswer = <Response,>() => {
  const { promise, resolve, reject } = Promise.withResolvers<Response>();
  return {
    promise,
    arrive: (response: Response) => act(async () => resolve(response)),
    fail: (error: unknown) => act(async () => reject(error)),
  };
};

/** Draws as in development, where React opens every new view twice. */
export const drawWith = async (manager: DataManager, view: ReactNode) => {
  const provide = (next: ReactNode) => (
    <StrictMode>
      <DataManagerContext value={manager}>{next}</DataManagerContext>
    </StrictMode>
  );
  const { redraw } = await draw(provide(view));
  return { redraw: (next: ReactNode) => redraw(provide(next)) };
};

export const shownText = () => document.body.textContent;
