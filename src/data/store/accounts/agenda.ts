import type { Steps } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import { getUserMemberIdIfExisting } from '@/data/manager/userMemberId';
import type { Task, TaskPayload, Timelog } from '@/data/model';
import type * as Server from '@/data/model/server';
import type { WorkHours } from '@/data/time';
import { derived } from '../derived';
import { idsOf } from '../idLists';
import { inSteps } from '../inSteps';
import { getProjectWorkHours } from '../tasks/gantt';
import { type Days, updateMemberTasksTimelogs } from './memberTimelogs';

type Id = Server.Id;
type DatedTimelog = Timelog & { periodDate: Server.Day };

export interface AgendaTimelog extends DatedTimelog {
  projectId: Id;
  taskId: Id;
  /** In quarter hours. */
  dayLength: number;
}
export interface AgendaTask extends Task {
  timelogs: AgendaTimelog[];
}

/** What a day counts for where the calendar has none: eight hours. */
export const USUAL_DAY_LENGTH = 32;

/** Tasks join an agenda under either id of a person. */
function getPerson({ collections }: Store, memberId: Id) {
  const member = collections.get('members').getEntity(memberId);
  const personId = member ? getUserMemberIdIfExisting(member) : memberId;
  return { personId, records: collections.get('members').getEntities([...new Set([memberId, personId])]) };
}

const getDatedTimelogs = ({ collections }: Store, task: Task, personId: Id) =>
  collections
    .get('taskTimelogs')
    .getEntities(task.timelogsIds)
    .filter((timelog): timelog is DatedTimelog => timelog.memberId === personId && !!timelog.periodDate);

/** A plan with one end lies on that day. A finish at midnight belongs to the day before. */
export function isPlannedOn({ gantt: { start, finish } }: Task, days: Days) {
  const last = finish ?? start;
  if (!last) return false;
  const lastsUntil = last.date > days.start || (last.date === days.start && (!finish || last.offset > 0));
  return lastsUntil && (start ?? last).date <= days.finish;
}

/** Few, since each brings up to six weeks of timelogs. */
const TASKS_IN_STEP = 6;

/** An answer stands for its own days, or for all time without any: what was stored on them and is missing now goes. */
export function* setAgenda(
  store: Store,
  memberId: Id,
  tasks: readonly TaskPayload[],
  timelogs: readonly Server.AgendaTimelog[],
  days?: Days,
): Steps {
  const { collections } = store;
  yield* inSteps(tasks, TASKS_IN_STEP, (some) => {
    const ids = new Set(idsOf(some));
    const theirs = timelogs.filter(({ taskId }) => ids.has(taskId));
    updateMemberTasksTimelogs(store, memberId, some, theirs, days);
  });
  const { personId, records } = getPerson(store, memberId);
  const answered = new Set(idsOf(tasks));

  const keepOtherDays = (task: Task) => {
    if (!days) return false;
    const dated = getDatedTimelogs(store, task, personId);
    const gone = dated.filter(({ periodDate }) => days.start <= periodDate && periodDate <= days.finish);
    if (gone.length > 0) collections.get('tasks').removeEntityArray(task.id, 'timelogsIds', idsOf(gone));
    // The service may list a task only where it has time, wherever it is planned.
    if (dated.length > gone.length) return true;
    return !!(task.gantt.start ?? task.gantt.finish) && !isPlannedOn(task, days);
  };
  for (const { id, calendarTaskIds = [] } of records) {
    const lacking = collections
      .get('tasks')
      .getEntities(calendarTaskIds.filter((task) => !answered.has(task)));
    const kept = idsOf(lacking.filter(keepOtherDays));
    collections
      .get('members')
      .setEntity({ id, calendarTaskIds: id === memberId ? [...kept, ...answered] : kept });
  }
}

function getDayLength({ periodType, periodDate }: DatedTimelog, workHours: WorkHours | null | undefined) {
  if (!workHours) return USUAL_DAY_LENGTH;
  if (periodType !== 'd') return workHours.getAverageDayLength();
  return workHours.isWorkingDay(periodDate) ? workHours.getDayLength(periodDate) : USUAL_DAY_LENGTH;
}

const withPlace = derived(
  (
    timelog: DatedTimelog,
    place: Pick<AgendaTimelog, 'projectId' | 'taskId' | 'dayLength'>,
  ): AgendaTimelog => ({
    ...timelog,
    ...place,
  }),
);
const withTimelogs = derived(
  (task: Task, { dated, workHours }: { dated: DatedTimelog[]; workHours?: WorkHours }): AgendaTask => ({
    ...task,
    timelogs: dated.map((timelog) =>
      withPlace(timelog, {
        projectId: task.project,
        taskId: task.id,
        dayLength: getDayLength(timelog, workHours),
      }),
    ),
  }),
);

/** The loaded tasks that a member is assigned to, each with the member's dated timelogs. */
export function getAgendaTasks(store: Store, memberId: Id) {
  const { personId, records } = getPerson(store, memberId);
  return store.collections
    .get('tasks')
    .getEntities([...new Set(records.flatMap(({ calendarTaskIds = [] }) => calendarTaskIds))])
    .filter(({ assignedMembersIds }) => assignedMembersIds.includes(personId))
    .map((task) =>
      withTimelogs(task, {
        dated: getDatedTimelogs(store, task, personId),
        workHours: getProjectWorkHours(store, task.project),
      }),
    );
}
