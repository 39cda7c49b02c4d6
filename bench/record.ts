import { settings } from '../e2e/signIn';
import { createService } from '../service/service';
import { aProject, aTask, emma, world } from '../service/testing';
import type { RequestOptions } from '../src/data/manager/RestClient';
import { login } from '../src/data/store/accounts/session.records';
import { fetchCurrentProject } from '../src/data/store/projects/currentProject.records';
import { openApp, signedIn } from '../src/testing/signedIn';
import { keyOf, type Recording } from './recording';

/** Emma's client with a workspace that is far larger than a team's, and its projects, the largest first. */
export const openLargeWorkspace = async () => {
  const service = createService({ seed: 'large', settings, log: () => {} });
  const app = openApp(service);
  await app.modify(login, { email: 'emma.hart@tidewell.example', password: settings.password });
  const projects = [...service.state.projects.values()];
  return { app, projectIds: projects.sort((a, b) => b.gantt.length - a.gantt.length).map(({ id }) => id) };
};

const recordRow = async () => {
  const timelogs = [{ who: emma, estimated: 8 }];
  const project = aProject({ tasks: [aTask({ members: [emma], timelogs, comments: ['Two coats'] })] });
  const { app } = await signedIn(world({ projects: [project] }));
  const loaded = await app.fetch(fetchCurrentProject({ projectId: project.id }));
  return (loaded!.result as unknown as { tasks: Recording['row'][] }).tasks[0]!;
};

const recordProject = async () => {
  const { app, projectIds } = await openLargeWorkspace();
  const { restClient } = app.clients;
  const request = restClient.request.bind(restClient);
  const answers: Record<string, string> = {};
  restClient.request = async <Answer>(options: RequestOptions) => {
    const answer = await request<Answer>(options);
    answers[keyOf(options)] = JSON.stringify(answer);
    return answer;
  };
  const projectId = projectIds[0]!;
  await app.fetch(fetchCurrentProject({ projectId }));
  return { projectId, answers };
};

export const record = async (): Promise<Recording> => ({
  row: await recordRow(),
  ...(await recordProject()),
});
