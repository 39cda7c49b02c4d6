import { BUZZ_TYPE_CODE } from '@/data/model/buzzTypes';
import { permissionLevel } from '@/data/model/permissions';
import { nameOf, projectMemberAnswer } from '../answers/people';
import { taskAnswer } from '../answers/tasks';
import { sendTaskBuzz, usersOn } from '../changes/buzzes';
import { checkMayJoin, choosePerson } from '../changes/choosePerson';
import { join } from '../changes/projectMembers';
import { assign, effectiveOf, isProjectMember, unassign } from '../changes/taskMembers';
import { stretch } from '../changes/timelogs';
import { read, text } from '../http/body';
import { found } from '../http/refusals';
import { type Signed, signed } from '../http/requests';
import { writeTask } from '../rights';
import type { EffectiveId, Task } from '../state';
import { level } from './projectMembers';

const tellAssigned = ({ state, user }: Signed, task: Task, id: EffectiveId) => {
  const member = state.members.get(id)!;
  const others = usersOn(state, task).filter((other) => other !== member.user);
  const { MEMBER_ON_TASK, MEMBER_ASSIGNED_ON_TASK, USER_ON_TASK, USER_ASSIGNED_ON_TASK } = BUZZ_TYPE_CODE;
  sendTaskBuzz(state, user, others, task, {
    buzzType: MEMBER_ON_TASK,
    child: { buzzType: MEMBER_ASSIGNED_ON_TASK, member: { id, name: nameOf(state, member) } },
  });
  if (member.user === null) return;
  sendTaskBuzz(state, user, [member.user], task, {
    buzzType: USER_ON_TASK,
    child: { buzzType: USER_ASSIGNED_ON_TASK },
  });
};

export const taskMemberRequests = [
  signed('POST projects/:project/tasks/:task/members/', (ask) => {
    const { state } = ask;
    const { project, task } = writeTask(ask, ask.path);
    const { member, profileType } = read(ask.body, { member: text, profileType: level });
    const choose = choosePerson(ask, project);
    checkMayJoin(ask, project, member);
    const id = choose();
    if (!isProjectMember(project, id)) join(state, project, id, profileType ?? permissionLevel.write);
    assign(task, id);
    tellAssigned(ask, task, id);
    const entry = project.members.find((candidate) => candidate.id === id)!;
    return { result: { member: projectMemberAnswer(state, entry), task: taskAnswer(ask, task) } };
  }),

  signed('DELETE projects/:project/tasks/:task/members/delete_all/', (ask) => {
    const { task } = writeTask(ask, ask.path);
    unassign(
      ask.state,
      task,
      task.members.map(({ id }) => id),
    );
    return undefined;
  }),

  signed('DELETE projects/:project/tasks/:task/members/:member/', (ask) => {
    const { project, task } = writeTask(ask, ask.path);
    const id = effectiveOf(ask.state, ask.path.member);
    found(task.members.find((member) => member.id === id));
    unassign(ask.state, task, [id]);
    stretch(project, task);
    return undefined;
  }),
];
