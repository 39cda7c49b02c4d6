import { pushSuccessors } from '@/data/rules/cascade';
import {
  compareTimeslots,
  createTimeslot,
  isPlanned,
  type MaybeTimeslot,
  SHIFT_TIMESLOT_MODE,
  SLOTS_IN_DAY,
  type WorkHours,
} from '@/data/time';
import type { Project, State, Task } from '../state';
import { planAround, planOf, type Scheduled, writePlans } from './schedule';

const { S_TO_F } = SHIFT_TIMESLOT_MODE;

/** Calendar days away, then on worked time, unless every hour counts. */
const moved = (task: Scheduled, days: number, workHours: WorkHours): Scheduled => {
  const shift = (slot: MaybeTimeslot) =>
    slot ? createTimeslot(slot.date, slot.offset + days * SLOTS_IN_DAY, slot.unit) : null;
  const start = workHours.getCurrentOrNextWorkedTimeslot(shift(task.gantt.start), task.isAnytime);
  const finish = isPlanned(task.planningMode)
    ? workHours.getNthNextTimeslot(start, task.length, S_TO_F, task.isAnytime)
    : shift(task.gantt.finish);
  return { ...task, gantt: { ...task.gantt, start, finish } };
};

/** Moves all that is planned in a project. Gives the tasks that moved. */
export const moveProject = (state: State, project: Project, days: number): Task[] => {
  const { tasks, workHours } = planOf(state, project);
  const dated = tasks.filter(({ gantt }) => gantt.start || gantt.finish);
  writePlans(
    state,
    { workHours },
    dated.map((task) => moved(task, days, workHours)),
  );
  // Tasks may have come closer to each other where days off lie between them.
  for (const { taskFrom, taskTo } of project.links) {
    const [from, to] = [state.tasks.get(taskFrom)!, state.tasks.get(taskTo)!];
    if (compareTimeslots(from.finish, to.start) <= 0) continue;
    const plan = planAround(state, project, from);
    writePlans(state, plan, pushSuccessors(plan, plan.tasks[0]!));
  }
  return dated.map(({ id }) => state.tasks.get(id)!);
};
