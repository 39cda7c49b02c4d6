import { createService } from '../service/service';
import { aProject, aTask, emma, PASSWORD, world } from '../service/testing';
import type { Page, SignedIn, TaskRow } from '../src/data/model/server';

const ORIGIN = 'http://service.example';

/** A page of tasks as the service answers it. */
const fetchRow = async () => {
  const timelogs = [{ who: emma, estimated: 8 }];
  const project = aProject({ tasks: [aTask({ members: [emma], timelogs, comments: ['Two coats'] })] });
  const service = createService({ world: world({ projects: [project] }), log: () => {} });
  const login = { email: emma.email, password: PASSWORD };
  const user = await service.fetch(`${ORIGIN}/auth/login/`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(login),
  });
  const { result } = (await user.json()) as { result: SignedIn };
  const tasks = await service.fetch(`${ORIGIN}/projects/${project.id}/tasks/`, {
    headers: { Authorization: `Bearer ${result.key}` },
  });
  const page = (await tasks.json()) as { result: Page<TaskRow> };
  return page.result.results[0]!;
};

/** The text of an answer with so many tasks. */
export const createTaskAnswer = async (length: number) => {
  const row = await fetchRow();
  const rows = Array.from({ length }, (_, index) => ({
    ...row,
    id: `task-${index}`,
    name: `Task ${index}`,
    number: index,
  }));
  return JSON.stringify(rows);
};
