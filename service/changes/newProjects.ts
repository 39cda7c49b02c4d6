import type * as Server from '@/data/model/server';
import { addItem, addProject, addTasklist } from '../make';
import { newId, type Project, type State, type User } from '../state';
import { placeItem } from './items';
import { copyTasks } from './taskCopies';
import { unassign } from './taskMembers';

type Given = Partial<Pick<Project, 'timezone' | 'isPro' | 'color'>> & { name: string };

/** A project of one's own, first in the side bar. */
const startProject = (state: State, user: User, given: Partial<Project> & Given): Project => {
  const project = addProject(state, user, given);
  placeItem(state, addItem(state, user, { project: project.id, color: project.color }), null, 0);
  return project;
};

export const createProject = (state: State, user: User, given: Given, tasklistName: string): Project => {
  const project = startProject(state, user, given);
  addTasklist(state, project, { name: tasklistName });
  return project;
};

/** A project like another one, its settings and tasks included. Its people are not asked along. */
export const copyProject = (state: State, user: User, original: Project, given: Given): Project => {
  const labels = new Map(original.labels.map((label) => [label.id, { ...label, id: newId(state, 'label') }]));
  const { id, account, createdBy, hrId, publicLinkId, externalProviders, buzzSettings, ...settings } =
    original;
  const copy = startProject(state, user, {
    ...structuredClone(settings),
    members: [{ id: user.member, level: 4, assignedByDefault: false }],
    tasklists: [],
    gantt: [],
    links: [],
    lastNumber: 0,
    labels: [...labels.values()],
    isSchedulingLocked: false,
    schedulingLockedBy: null,
    schedulingLockedAt: null,
    archivedAt: null,
    archivedBy: null,
    ...given,
  });
  const lists = original.tasklists.map((list) => {
    const from = state.tasklists.get(list)!;
    return { from, to: addTasklist(state, copy, { name: from.name, icon: from.icon }) };
  });
  const { copies } = copyTasks(state, user, lists);
  copy.gantt = original.gantt.map((task) => copies.get(task)!);
  for (const taskId of copy.gantt) {
    const task = state.tasks.get(taskId)!;
    task.labels = task.labels.flatMap((label) => labels.get(label)?.id ?? []);
    const strangers = task.members.filter((member) => member.id !== user.member);
    unassign(
      state,
      task,
      strangers.map((member) => member.id),
    );
  }
  return copy;
};

/** What somebody has chosen to see of one project goes for its copy too. */
export const copyDisplayOptions = (user: User, from: Server.Id, to: Server.Id) => {
  for (const option of Object.values(user.preferences.localStorageData)) {
    if (from in option) option[to] = structuredClone(option[from]);
  }
  return user.preferences.localStorageData;
};
