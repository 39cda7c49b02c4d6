import type * as Server from '@/data/model/server';
import { addItem } from '../make';
import type { EffectiveId, Project, State } from '../state';
import { itemsOf, removeItem, siblingsOf, takeOut } from './items';
import { isProjectMember, release } from './taskMembers';

/** A project stands in the side bar of everybody who may open it. */
const updateSideBar = (state: State, project: Project, id: EffectiveId) => {
  const user = state.users.get(state.members.get(id)?.user ?? '');
  if (!user) return;
  const item = itemsOf(state, project.id).find((candidate) => candidate.user === user.id);
  const isIn = isProjectMember(project, id);
  if (item && !isIn) removeItem(state, item);
  if (item || !isIn) return;
  const added = addItem(state, user, { project: project.id, color: project.color });
  if (project.archivedAt !== null) takeOut(siblingsOf(state, added), added.id);
};

/** Brings somebody into a project, or gives a member another level. */
export const join = (state: State, project: Project, id: EffectiveId, level: Server.Level) => {
  const member = project.members.find((candidate) => candidate.id === id);
  if (member) member.level = level;
  else project.members.push({ id, level, assignedByDefault: false });
  updateSideBar(state, project, id);
};

/** Whoever leaves a project leaves its tasks too. */
export const leave = (state: State, project: Project, id: EffectiveId) => {
  project.members = project.members.filter((member) => member.id !== id);
  for (const task of project.gantt) release(state, state.tasks.get(task)!, id);
  updateSideBar(state, project, id);
};

/** Projects know somebody under another id from now on. */
export const rename = (state: State, projects: Iterable<Project>, from: EffectiveId, to: EffectiveId) => {
  const renamed = <Entry extends { id: EffectiveId }>(entries: Entry[]) =>
    entries.some((entry) => entry.id === to)
      ? entries.filter((entry) => entry.id !== from)
      : entries.map((entry) => (entry.id === from ? { ...entry, id: to } : entry));
  for (const project of projects) {
    if (!project.members.some((member) => member.id === from)) continue;
    project.members = renamed(project.members);
    for (const id of project.gantt) {
      const task = state.tasks.get(id)!;
      task.members = renamed(task.members);
      for (const timelog of task.timelogs) if (timelog.memberId === from) timelog.memberId = to;
      for (const action of task.actions) if (action.member === from) action.member = to;
    }
    updateSideBar(state, project, from);
    updateSideBar(state, project, to);
  }
};
