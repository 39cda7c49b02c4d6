import { BUZZ_TYPE_CODE } from '@/data/model/buzzTypes';
import { permissionLevel } from '@/data/model/permissions';
import type * as Server from '@/data/model/server';
import { projectMemberAnswer } from '../answers/people';
import { rowsFor } from '../answers/tasks';
import { choosePerson, level } from '../changes/choosePerson';
import { join, leave } from '../changes/projectMembers';
import { tellMember, tellProject } from '../changes/projects';
import { assign, effectiveOnly, release } from '../changes/taskMembers';
import { flag, read, text } from '../http/body';
import { forbidden, found } from '../http/refusals';
import { type Signed, signed } from '../http/requests';
import { isAdministrator, ownProject, readProject } from '../rights';
import type { EffectiveId, Project } from '../state';

const { disabled, write } = permissionLevel;

const entryOf = ({ state }: Signed, project: Project, id: Server.Id) => {
  const effective = effectiveOnly(state, id);
  return found(project.members.find((member) => member.id === effective));
};

/** Whoever made a project stays its administrator. */
const keepCreator = ({ state }: Signed, project: Project, member: EffectiveId) => {
  if (state.users.get(project.createdBy)?.member === member) throw forbidden();
};

/** One person takes the open tasks over from another one. */
const takeOver = (ask: Signed, project: Project, from: EffectiveId, to: EffectiveId): Server.TaskRow[] => {
  const tasks = project.gantt
    .map((id) => ask.state.tasks.get(id)!)
    .filter((task) => task.completion < 100 && task.members.some((member) => member.id === from));
  for (const task of tasks) {
    release(ask.state, task, from);
    assign(task, to);
  }
  return tasks.map(rowsFor(ask));
};

export const projectMemberRequests = [
  signed('GET projects/:project/members/', (ask) => {
    const project = readProject(ask, ask.path.project);
    const members = project.members.filter(
      ({ level }) => level !== disabled || isAdministrator(ask.user, project),
    );
    return { result: members.map((member) => projectMemberAnswer(ask.state, member)) };
  }),

  signed('POST projects/:project/members/', (ask) => {
    const { state, user } = ask;
    const project = ownProject(ask, ask.path.project);
    const { profileType = write } = read(ask.body, { profileType: level });
    const choose = choosePerson(ask, project);
    const member = choose();
    join(state, project, member, profileType);
    tellMember(state, user, project, member, BUZZ_TYPE_CODE.SHARED_PROJECT);
    return { result: projectMemberAnswer(state, entryOf(ask, project, member)) };
  }),

  signed('PATCH projects/:project/members/:member/', (ask) => {
    const { state, user, path } = ask;
    const project = readProject(ask, path.project);
    const entry = entryOf(ask, project, path.member);
    const { profileType, assignedByDefault, member } = read(ask.body, {
      profileType: level,
      assignedByDefault: flag,
      member: text,
    });
    const isLeaving = profileType === disabled && entry.id === user.member;
    if (!isLeaving) ownProject(ask, project.id);
    if (member !== undefined) {
      const next = choosePerson(ask, project)();
      const known = project.members.find(({ id }) => id === next);
      if (!known || profileType !== undefined) join(state, project, next, profileType ?? write);
      const impactedItems = takeOver(ask, project, entry.id, next);
      return { result: projectMemberAnswer(state, entryOf(ask, project, next)), impactedItems };
    }
    if (profileType !== undefined && profileType !== entry.level) {
      keepCreator(ask, project, entry.id);
      join(state, project, entry.id, profileType);
      if (isLeaving) tellProject(state, user, project, BUZZ_TYPE_CODE.LEFT_PROJECT);
    }
    if (assignedByDefault !== undefined) entry.assignedByDefault = assignedByDefault;
    return { result: projectMemberAnswer(state, entry) };
  }),

  signed('DELETE projects/:project/members/:member/', (ask) => {
    const { state, user, path } = ask;
    const project = ownProject(ask, path.project);
    const { id } = entryOf(ask, project, path.member);
    keepCreator(ask, project, id);
    tellMember(state, user, project, id, BUZZ_TYPE_CODE.UNSHARED_PROJECT);
    leave(state, project, id);
    return undefined;
  }),
];
