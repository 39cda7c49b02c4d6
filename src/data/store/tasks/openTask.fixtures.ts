import { type SomeProject, type SomeTask, signedIn, type world } from '@/testing/signedIn';
import { fetchCurrentProject } from '../projects/currentProject.records';
import { fetchTask } from './tasks.records';

/** Emma with the detail of a task before her. */
export async function openTask(given: ReturnType<typeof world>, project: SomeProject, task: SomeTask) {
  const { app, service } = await signedIn(given);
  const { collections } = app.store;
  const ofTask = { projectId: project.id, taskId: task.id };
  await app.fetch(fetchCurrentProject({ projectId: project.id }));
  await app.fetch(fetchTask(ofTask));
  const getTask = () => collections.get('tasks').getEntity(task.id)!;
  /** The latest first. */
  const getEvents = () => collections.get('historyEvents').getEntities(getTask().receivedTaskHistoryIds);
  return { app, service, collections, ofTask, getTask, getEvents };
}
