/*
 * Changes a project that already has its tasks: one function renames some of the open ones, the
 * other adds a list with a repeating meeting. Both count from the present state of the project and
 * of the calendar.
 */
import { shiftDay, weekdayOf } from '../../calendarDays';
import { planBetween } from '../../changes/plans';
import { addTask, addTasklist } from '../../make';
import type { Project, State, User } from '../../state';
import { daysOf } from '../days';

const NAMES = [
  'Keys',
  'Compare the acoustic panels of three makers with those in the archives',
  'Answer question #12 of the fire officer',
  'Book the “Écluse” room for the façade workshop',
  'Celebrate the topping-out 🎉',
];

/** Names as people write them, from one word to as long as they may be. */
export const addOddNames = (state: State, project: Project) => {
  const open = project.gantt.map((id) => state.tasks.get(id)!).filter((task) => task.completion < 100);
  // Takes every twelfth open task, at positions 0, 12, 24, 36 and 48, so the project needs at
  // least 49 open tasks.
  for (const [index, name] of NAMES.entries()) open[index * 12]!.name = name;
};

const WEEKS = 6;

/** The first task carries the rule, the others repeat it week after week. */
export const addWeeklyMeeting = (state: State, project: Project, owner: User) => {
  const { today } = daysOf(state);
  const tasklist = addTasklist(state, project, { name: 'Meetings' });
  // Weekdays count from Monday as 0: a Wednesday is 2 and leads five days ahead. On a Monday the
  // result is a week later, never today.
  const monday = shiftDay(today, 7 - weekdayOf(today));
  const members = project.members.map(({ id }) => ({ id, unit: null, pricing: null }));
  // A null for `recurringTask` makes the task that holds the rule. The others point to its id and
  // keep their own date as instance id, which is why the first has to be created before them.
  const add = (date: string, recurringTask: string | null) => {
    const slot = (offset: number) => ({ date, offset, unit: 'h' as const });
    return addTask(state, tasklist, {
      name: 'Monday meeting',
      createdBy: owner.id,
      members: members.map((member) => ({ ...member })),
      ...planBetween(state, project, slot(36), slot(40)),
      ...(recurringTask
        ? { recurringTask, recurringInstanceId: date }
        : { recurringRule: 'FREQ=WEEKLY;BYDAY=MO' }),
    });
  };
  const first = add(monday, null);
  for (let week = 1; week < WEEKS; week++) add(shiftDay(monday, 7 * week), first.id);
};
