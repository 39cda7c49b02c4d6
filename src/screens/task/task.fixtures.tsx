import { act } from 'react';
import { Route, Routes } from 'react-router';
import { fetchWorkspace } from '@/data/store/accounts/workspace.records';
import { taskRoute } from '@/shell/routes';
import { allByRole, byRole, press } from '@/testing/draw';
import { drawInApp, settle } from '@/testing/drawInApp';
import { type App, signedIn, type world } from '@/testing/signedIn';
import { TaskDetailScreen } from './TaskDetailScreen';
import type { TaskScreenState } from './taskHistory';

interface Opening {
  /** The place in the history before the task. */
  from?: string;
  state?: TaskScreenState;
  /** The rest of the address, which names a tab. */
  at?: string;
  /** What happens after the workspace has come, and before the task is opened. */
  before?: (app: App) => unknown;
}

const screen = (
  <Routes>
    <Route path={taskRoute.path} element={<TaskDetailScreen />} />
    <Route path="*" element={null} />
  </Routes>
);

/** Emma opens a task of a world. `requests` holds what the client has sent since, as "GET projects/…". */
export const openTask = async (
  state: ReturnType<typeof world>,
  task: { id: string },
  { from = '/', at = '', before, ...opening }: Opening = {},
) => {
  const ofTask = { projectId: state.tasks.get(task.id)!.project, taskId: task.id };
  const { app, service } = await signedIn(state);
  await app.fetch(fetchWorkspace());
  await before?.(app);
  const requests: string[] = [];
  const { fetch } = app.network;
  app.network.fetch = (address, init) => {
    requests.push(`${init?.method} ${new URL(String(address)).pathname.slice(1, -1)}`);
    return fetch(address, init);
  };

  const drawn = await drawInApp(app, screen, { pathname: from });
  await act(async () => drawn.history.navigate(`${taskRoute.getPathname(ofTask)}${at}`, opening));
  await settle();
  await settle();
  return { app, service, ofTask, requests, stored: () => state.tasks.get(task.id)!, ...drawn };
};

/** Presses buttons one after the other, each once what the last one began is done. */
export const pressButtons = async (...names: string[]) => {
  for (const name of names) {
    await press(byRole('button', name));
    await settle();
  }
};

export const messages = () =>
  allByRole('alert').map(({ element }) => element.querySelector('[dir]')?.textContent);
export const isShown = (text: string) => document.body.textContent?.includes(text);
