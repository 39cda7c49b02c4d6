import { editSchedule, endsTooEarly, hasCountableLength, type PlanEdit } from '@/data/rules/planEdits';
import { taskAnswer } from '../answers/tasks';
import { markChanged } from '../changes/news';
import { calendarOf } from '../changes/plans';
import { changePlan } from '../changes/timelogs';
import { flag, needed, oneOf, orNull, place, read, timeslot } from '../http/body';
import { forbidden, malformed, wrong } from '../http/refusals';
import { type Signed, signed } from '../http/requests';
import { texts } from '../http/texts';
import { writeTask } from '../rights';

type Ask = Signed<'project' | 'task'>;

const edit = (ask: Ask, readEdit: () => PlanEdit) => {
  const { state, user } = ask;
  const { project, task } = writeTask(ask, ask.path);
  if (project.isSchedulingLocked) throw forbidden();
  const asked = { ...readEdit(), ...read(ask.body, { isAnytime: orNull(flag) }) };
  if (!hasCountableLength(asked)) throw malformed('length is no length');
  const schedule = editSchedule(task, asked, calendarOf(project));
  if (endsTooEarly(schedule)) throw wrong(texts.finishBeforeStart);
  changePlan(state, project, task, schedule);
  markChanged(state, user, task, 'timeslots');
  return asked.kind === 'removal' ? undefined : { result: taskAnswer(ask, task) };
};

const lengthOf = ({ body }: Ask) => needed(read(body, { length: place }).length, 'length');

export const taskScheduleRequests = [
  signed('PATCH projects/:project/tasks/:task/start/', (ask) =>
    edit(ask, () => ({ kind: 'start', timeslot: timeslot(ask.body, 'start') })),
  ),
  signed('PATCH projects/:project/tasks/:task/finish/', (ask) =>
    edit(ask, () => ({ kind: 'finish', timeslot: timeslot(ask.body, 'finish') })),
  ),
  signed('PATCH projects/:project/tasks/:task/duration/', (ask) =>
    edit(ask, () => ({
      kind: 'length',
      length: lengthOf(ask),
      ...read(ask.body, { unit: oneOf('d', 'h', 'min') }),
    })),
  ),
  signed('PATCH projects/:project/tasks/:task/timeblock/', (ask) =>
    edit(ask, () => ({
      kind: 'timeblock',
      timeblock: { ...timeslot(ask.body, 'timeblock'), length: lengthOf(ask) },
    })),
  ),

  signed('DELETE projects/:project/tasks/:task/start/', (ask) =>
    edit(ask, () => ({ kind: 'removal', of: 'start' })),
  ),
  signed('DELETE projects/:project/tasks/:task/finish/', (ask) =>
    edit(ask, () => ({ kind: 'removal', of: 'finish' })),
  ),
  signed('DELETE projects/:project/tasks/:task/duration/', (ask) =>
    edit(ask, () => ({ kind: 'removal', of: 'length' })),
  ),
  signed('DELETE projects/:project/tasks/:task/timeblock/', (ask) =>
    edit(ask, () => ({ kind: 'removal', of: 'timeblock' })),
  ),
];
