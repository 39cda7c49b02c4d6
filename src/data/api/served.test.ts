/*
 * Sends each request of a table through the client of a signed-in app and expects its promise to
 * resolve. The fixtures nest one task in a list, the list in a project and the project in a
 * folder, and the table takes its ids from these same objects. The tests are made from the keys of
 * the table, so a new entry becomes a test without further wiring. Each test calls world and
 * signedIn again instead of sharing one app.
 */
import { expect, it } from 'vitest';
import type { RestClient } from '@/data/manager/RestClient';
import { aProject, aTask, aTasklist, emma, PASSWORD, signedIn, world } from '@/testing/signedIn';
import * as api from '.';

const task = aTask({ name: 'Paint' });
const tasklist = aTasklist({ tasks: [task] });
/**
 * The second list is named by no request; the first one holds the task, so its id fits both the
 * tasklist and the task requests.
 */
const project = aProject({ tasklists: [tasklist, aTasklist()] });
const folder = { id: 'folder', name: 'Clients', projects: [project] };
const { account: accountId } = emma;

/** Method, path and body of each request that the main journeys need fit what the local service reads. */
const requests: Record<string, (rest: RestClient) => Promise<unknown>> = {
  getApiVersionSupport: api.getApiVersionSupport,
  login: (rest) => api.login(rest, { email: emma.email, password: PASSWORD }),
  authenticate: api.authenticate,
  logout: api.logout,
  getSocialLogins: api.getSocialLogins,
  addToken: (rest) => api.addNotificationRegistrationToken(rest, { key: 'push', platform: 'ios' }),
  reportActivity: (rest) => api.reportActivity(rest),
  fetchItems: api.fetchItems,
  patchItem: (rest) => api.patchItem(rest, folder.id, { name: 'Customers' }),
  deleteItem: (rest) => api.deleteItem(rest, folder.id),
  getSearchResults: (rest) => api.getSearchResults(rest, { query: 'paint', projectIds: [project.id] }),
  getAccounts: api.getAccounts,
  getTaskFilters: (rest) => api.taskFilters.getAll(rest, { accountId }),
  getAccountMembers: (rest) => api.getAccountMembers(rest, accountId),
  getProject: (rest) => api.getProject(rest, project.id),
  createProject: (rest) => api.createProject(rest, { accountId, projectName: 'Garden', isPro: false }),
  // Uses the same function as createProject; the id in duplicateProjectId is what turns the
  // request into a copy.
  copyProject: (rest) =>
    api.createProject(rest, { accountId, projectName: 'Copy', duplicateProjectId: project.id }),
  patchProject: (rest) => api.patchProject(rest, accountId, project.id, { editedProjectName: 'Villa' }),
  getProjectMember: (rest) => api.getProjectMember(rest, project.id),
  createNewTasklist: (rest) =>
    api.createNewTasklist(rest, project.id, { tasklistName: 'Later', position: 0 }),
  patchTasklist: (rest) => api.patchTasklist(rest, project.id, tasklist.id, { orderBy: '-name' }),
  // The parameter is called restClient here because getTasks expects the client inside its one
  // argument object, under that name.
  getTasks: (restClient) =>
    api.getTasks({
      restClient,
      projectId: project.id,
      urlFilters: { page: 1, pageSize: 200, completed: true },
    }),
  createNewTask: (rest) =>
    api.createNewTask(rest, { projectId: project.id, tasklistId: tasklist.id, taskName: 'Dry' }),
  getTask: (rest) => api.getTask(rest, project.id, task.id),
  patchTask: (rest) => api.patchTask(rest, project.id, task.id, { completionRate: 100 }),
  updateSeenTask: (rest) => api.updateSeenTask(rest, project.id, task.id, ['comments']),
  getBuzzFilters: api.notificationFilters.getAll,
  getSentBuzzFilters: api.notificationSentBuzzFilters.getAll,
  getMemberships: api.getMemberships,
  getRewardsCategories: api.getRewardsCategories,
  getConnectors: api.getConnectors,
};

// Vitest puts the key in place of %s, so a failure names the request that broke.
it.each(Object.keys(requests))('%s is answered', async (name) => {
  const { app } = await signedIn(world({ folders: [folder] }));
  // A rejected promise already fails at resolves, and the content of the answer is not compared.
  // The "!" only satisfies the type checker, since name comes from the keys of the same record.
  await expect(requests[name]!(app.clients.restClient)).resolves.not.toThrow();
});
