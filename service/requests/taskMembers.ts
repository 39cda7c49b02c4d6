import { BUZZ_TYPE_CODE } from '@/data/model/buzzTypes';
import { nameOf, projectMemberAnswer } from '../answers/people';
import { taskAnswer } from '../answers/tasks';
import { sendTaskBuzz, usersOn } from '../changes/buzzes';
import { chooseForTask } from '../changes/choosePerson';
import { effectiveOnly, release, unassign } from '../changes/taskMembers';
import { found } from '../http/refusals';
import { type Signed, signed } from '../http/requests';
import { writeTask } from '../rights';
import type { EffectiveId, Task } from '../state';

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
    const { project, task } = writeTask(ask, ask.path);
    const id = chooseForTask(ask, project, task)();
    tellAssigned(ask, task, id);
    const entry = project.members.find((candidate) => candidate.id === id)!;
    return { result: { member: projectMemberAnswer(ask.state, entry), task: taskAnswer(ask, task) } };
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
    const { task } = writeTask(ask, ask.path);
    const id = effectiveOnly(ask.state, ask.path.member);
    found(task.members.find((member) => member.id === id));
    release(ask.state, task, id);
    return undefined;
  }),
];
