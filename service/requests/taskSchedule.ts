import { compareTimeslots, getFinishFromTimeblock, PLANNING_MODES } from '@/data/time';
import { taskAnswer } from '../answers/tasks';
import { markChanged } from '../changes/news';
import { withoutPart, withPart } from '../changes/planningModes';
import { type Ends, needsAnytime, workHoursOf } from '../changes/plans';
import { type Replanned, replan } from '../changes/schedule';
import { settleTimelogs } from '../changes/timelogs';
import { flag, needed, oneOf, orNull, place, read, timeslot } from '../http/body';
import { forbidden, wrong } from '../http/refusals';
import { type Signed, signed } from '../http/requests';
import { texts } from '../http/texts';
import { writeTask } from '../rights';
import type { Project, Task } from '../state';

const { START, FINISH, LENGTH, START_FINISH, START_LENGTH } = PLANNING_MODES;
const unit = oneOf('d', 'h', 'min');

type Ask = Signed<'project' | 'task'>;

/** A task whose plan the user may change. */
const planned = (ask: Ask) => {
  const { project, task } = writeTask(ask, ask.path);
  if (project.isSchedulingLocked) throw forbidden();
  return { project, task };
};

const apply = ({ state, user }: Ask, project: Project, task: Task, changes: Partial<Replanned>) => {
  const plan: Replanned = { ...task, ...changes };
  const { planningMode, start, finish } = plan;
  if (planningMode === START_FINISH && start && finish && compareTimeslots(finish, start) <= 0) {
    throw wrong(texts.finishBeforeStart, 'finish');
  }
  const before = { length: task.length, unit: task.unit, start: task.start };
  replan(state, project, task, plan);
  const hasMoved =
    before.length !== task.length ||
    before.unit !== task.unit ||
    compareTimeslots(before.start, task.start) !== 0 ||
    !before.start !== !task.start;
  if (hasMoved && task.timelogs.length > 0) settleTimelogs(state, project, task);
  markChanged(state, user, task, 'timeslots');
};

/** What the client says about worked time holds; otherwise the plan tells. Personal projects know no working hours. */
const anytimeOf = ({ body }: Ask, project: Project, plan: Ends) => {
  const deduced = needsAnytime(project, workHoursOf(project), plan);
  const { isAnytime } = read(body, { isAnytime: orNull(flag) });
  return deduced === null || !project.isPro ? deduced : (isAnytime ?? deduced);
};

const setEnd = (ask: Ask, end: 'start' | 'finish') => {
  const { project, task } = planned(ask);
  const given = timeslot(ask.body, end);
  const planningMode = withPart(task.planningMode, end === 'start' ? START : FINISH);
  const plan = { planningMode, start: task.start, finish: task.finish, [end]: given };
  apply(ask, project, task, { ...plan, unit: given.unit, isAnytime: anytimeOf(ask, project, plan) });
  return { result: taskAnswer(ask, task) };
};

const clear = (ask: Ask, part: 'start' | 'finish' | 'length') => {
  const { project, task } = planned(ask);
  const letter = { start: START, finish: FINISH, length: LENGTH }[part];
  const planningMode = withoutPart(task.planningMode, letter);
  const plan = { ...task, planningMode, [part]: null };
  apply(ask, project, task, {
    planningMode,
    [part]: null,
    unit: planningMode && task.unit,
    isAnytime: needsAnytime(project, workHoursOf(project), plan),
  });
  return undefined;
};

export const taskScheduleRequests = [
  signed('PATCH projects/:project/tasks/:task/start/', (ask) => setEnd(ask, 'start')),
  signed('PATCH projects/:project/tasks/:task/finish/', (ask) => setEnd(ask, 'finish')),

  signed('PATCH projects/:project/tasks/:task/duration/', (ask) => {
    const { project, task } = planned(ask);
    const fields = read(ask.body, { length: place, unit });
    const plan = { ...task, planningMode: withPart(task.planningMode, LENGTH) };
    apply(ask, project, task, {
      planningMode: plan.planningMode,
      length: needed(fields.length, 'length'),
      unit: fields.unit ?? task.unit ?? 'd',
      isAnytime: anytimeOf(ask, project, plan),
    });
    return { result: taskAnswer(ask, task) };
  }),

  signed('PATCH projects/:project/tasks/:task/timeblock/', (ask) => {
    const { project, task } = planned(ask);
    const start = timeslot(ask.body, 'timeblock');
    const length = needed(read(ask.body, { length: place }).length, 'length');
    const isPlanned = task.planningMode?.length === 2;
    const planningMode = isPlanned
      ? task.planningMode
      : task.planningMode === LENGTH
        ? START_LENGTH
        : START_FINISH;
    const isAnytime = anytimeOf(ask, project, { planningMode: START_LENGTH, start, finish: null });
    const finish = getFinishFromTimeblock({ ...start, length }, workHoursOf(project), isAnytime);
    apply(ask, project, task, { planningMode, start, finish, length, unit: start.unit, isAnytime });
    return { result: taskAnswer(ask, task) };
  }),

  signed('DELETE projects/:project/tasks/:task/start/', (ask) => clear(ask, 'start')),
  signed('DELETE projects/:project/tasks/:task/finish/', (ask) => clear(ask, 'finish')),
  signed('DELETE projects/:project/tasks/:task/duration/', (ask) => clear(ask, 'length')),
];
