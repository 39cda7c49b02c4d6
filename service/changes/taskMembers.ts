import type * as Server from '@/data/model/server';
import { effectiveId } from '../answers/people';
import { found } from '../http/refusals';
import type { Project, State, Task } from '../state';

/** The id under which projects know somebody, from any record that an account has of that person. */
export const effectiveOf = (state: State, id: Server.Id): Server.Id =>
  effectiveId(state, found(state.members.get(id)));

export const assign = (task: Task, member: Server.Id) => {
  if (task.members.some(({ id }) => id === member)) return;
  task.members.push({ id: member, unit: null, pricing: null });
};

/** Takes people off a task, with their time on it; their actions stay, without anybody. */
export const unassign = (task: Task, members: Server.Id[]) => {
  const stays = (id: Server.Id | null) => id === null || !members.includes(id);
  task.members = task.members.filter(({ id }) => stays(id));
  task.timelogs = task.timelogs.filter(({ memberId }) => stays(memberId));
  for (const action of task.actions) if (!stays(action.member)) action.member = null;
};

export const isProjectMember = (project: Project, member: Server.Id) =>
  project.members.some(({ id, level }) => id === member && level !== 0);
