import { settings } from '../e2e/signIn';
import { createService } from '../service/service';
import { aProject, aTask, emma, world } from '../service/testing';
import type { RequestOptions } from '../src/data/manager/RestClient';
import { login } from '../src/data/store/accounts/session.records';
import { fetchCurrentProject } from '../src/data/store/projects/currentProject.records';
import { openApp, signedIn } from '../src/testing/signedIn';
import { keyOf, type Recording } from './recording';

const PROJECT = 'Ring Road Section B';

const recordRow = async () => {
  const timelogs = [{ who: emma, estimated: 8 }];
  const project = aProject({ tasks: [aTask({ members: [emma], timelogs, comments: ['Two coats'] })] });
  const { app } = await signedIn(world({ projects: [project] }));
  const loaded = await app.fetch(fetchCurrentProject({ projectId: project.id }));
  return (loaded!.result as unknown as { tasks: Recording['row'][] }).tasks[0]!;
};

const recordProject = async () => {
  const service = createService({ seed: 'large', settings, log: () => {} });
  const { id: projectId, gantt } = [...service.state.projects.values()].find(({ name }) => name === PROJECT)!;
  for (const [index, id] of gantt.entries()) service.state.tasks.get(id)!.isAnchor = index % 50 === 1;
  const app = openApp(service);
  await app.modify(login, { email: 'emma.hart@tidewell.example', password: settings.password });
  const { restClient } = app.clients;
  const request = restClient.request.bind(restClient);
  const answers: Record<string, string> = {};
  restClient.request = async <Answer>(options: RequestOptions) => {
    const answer = await request<Answer>(options);
    answers[keyOf(options)] = JSON.stringify(answer);
    return answer;
  };
  await app.fetch(fetchCurrentProject({ projectId }));
  return { projectId, answers };
};

export const record = async (): Promise<Recording> => ({
  row: await recordRow(),
  ...(await recordProject()),
});
