import { BUZZ_TYPE_CODE } from '@/data/model/buzzTypes';
import { REMINDER_VALUES, TASKS_INPUTS_LENGTHS } from '@/data/model/tasks';
import { PLANNING_MODES } from '@/data/time';
import { taskAnswer } from '../answers/tasks';
import { sendTaskBuzz, usersOn } from '../changes/buzzes';
import { withCustomValue } from '../changes/customValues';
import { markChanged } from '../changes/news';
import { complete, isComputed } from '../changes/taskCompletion';
import { moveToProject } from '../changes/taskMoves';
import { moveTo, placeTask } from '../changes/taskOrder';
import { changePlan } from '../changes/timelogs';
import { flag, name, number, oneOf, orNull, place, read, text, timeslot, values } from '../http/body';
import { forbidden, malformed, wrong } from '../http/refusals';
import { type Signed, signed } from '../http/requests';
import { texts } from '../http/texts';
import { isAdministrator, readTask, readTasklist, writeProject, writeTask } from '../rights';
import { instant, named, type Task } from '../state';

const CUSTOM_REMINDER = 3000;
const amount = orNull(number);
const reminder = orNull(oneOf(...REMINDER_VALUES));

const own = { userReminderOffset: reminder, userReminderDate: orNull(timeslot) };
const plain = {
  name: name(TASKS_INPUTS_LENGTHS.ADD_TASK_INPUT_LENGTH),
  description: text,
  isMilestone: flag,
  isConfidential: flag,
  timeUnit: orNull(oneOf('d', 'h')),
  globalEstimation: amount,
  estimated: amount,
  achieved: amount,
  remaining: amount,
};
const planned = {
  isAnytime: flag,
  isAnchor: flag,
  planningMode: orNull(oneOf(...Object.values(PLANNING_MODES))),
};
const pricing = {
  initialRevenue: amount,
  initialFixedRevenue: amount,
  initialCost: amount,
  initialFixedCost: amount,
  plannedRevenue: amount,
  plannedFixedRevenue: amount,
  plannedCost: amount,
  plannedFixedCost: amount,
  achievedRevenue: amount,
  achievedFixedRevenue: amount,
  achievedCost: amount,
  achievedFixedCost: amount,
};
const others = {
  completion: oneOf(...Array.from({ length: 101 }, (_, percent) => percent)),
  isImportant: flag,
  project: text,
  tasklist: text,
  tasklistPosition: place,
  ganttPosition: place,
  ganttWhatPosition: place,
  reminderOffset: reminder,
  reminderDate: orNull(timeslot),
  customField: text,
  customValues: values,
};

type Path = 'project' | 'task';

/** Where a task is asked to go: a list of its own project or, with the right to write there, of another one. */
const destination = (ask: Signed<Path>, task: Task, given: { project?: string; tasklist?: string }) => {
  const { state } = ask;
  const project =
    given.project === undefined ? state.projects.get(task.project)! : writeProject(ask, given.project);
  const stays = project.id === task.project ? task.tasklist : project.tasklists[0]!;
  return { project, tasklist: readTasklist(state, project, given.tasklist ?? stays) };
};

const setOwnReminder = ({ user }: Signed<Path>, task: Task, body: unknown) => {
  const { userReminderOffset, userReminderDate } = read(body, own);
  if (userReminderOffset !== undefined) task.reminders[user.id] = { offset: userReminderOffset, date: null };
  if (userReminderDate !== undefined) {
    task.reminders[user.id] = { offset: userReminderDate && CUSTOM_REMINDER, date: userReminderDate };
  }
};

const move = (ask: Signed<Path>, task: Task, to: ReturnType<typeof destination>, position?: number) => {
  const { state, user } = ask;
  const old = state.tasklists.get(task.tasklist)!;
  const toProject = to.project.id !== task.project;
  if (toProject) moveToProject(state, task, to.project, to.tasklist);
  else placeTask(state, task, to.tasklist, position);
  if (old === to.tasklist) return;
  sendTaskBuzz(state, user, usersOn(state, task), task, {
    buzzType: BUZZ_TYPE_CODE.TASK_MOVED,
    child: {
      buzzType: toProject ? BUZZ_TYPE_CODE.TASK_MOVED_TO_PROJECT : BUZZ_TYPE_CODE.TASK_MOVED_TO_TASKLIST,
      oldTasklist: named(old),
      tasklist: named(to.tasklist),
    },
  });
};

const tellCompletion = ({ state, user }: Signed<Path>, task: Task) =>
  sendTaskBuzz(state, user, usersOn(state, task), task, {
    buzzType: BUZZ_TYPE_CODE.TASK_COMPLETION_UPDATED,
    child: { buzzType: BUZZ_TYPE_CODE.TASK_COMPLETION_UPDATED },
  });

export const taskFieldRequests = [
  signed('PATCH projects/:project/tasks/:task/', (ask) => {
    const { state, user, body } = ask;
    const { project, task } = readTask(ask, ask.path);
    const fields = read(body, { ...plain, ...others });
    const plan = read(body, planned);
    const amounts = read(body, pricing);
    const isOwnAlone = [fields, plan, amounts].every((given) => Object.keys(given).length === 0);
    read(body, own);
    if (!isOwnAlone) writeTask(ask, ask.path);
    if (fields.isConfidential !== undefined && !isAdministrator(user, project)) {
      throw forbidden();
    }
    const { completion } = fields;
    if (completion !== undefined && completion !== 100 && isComputed(task)) {
      throw wrong(texts.computedCompletion);
    }
    const to = destination(ask, task, fields);
    const { customField, customValues } = fields;
    if ((customField === undefined) !== (customValues === undefined))
      throw malformed('a custom value is incomplete');
    const changedValues =
      customField && customValues && withCustomValue(state, task.customValues, customField, customValues);

    setOwnReminder(ask, task, body);
    if (isOwnAlone) return { result: taskAnswer(ask, task) };
    task.lastModified = instant(state);
    Object.assign(task, read(body, plain));
    task.pricing = { ...task.pricing, ...amounts };
    if (changedValues) task.customValues = changedValues;
    if (fields.reminderOffset !== undefined) {
      Object.assign(task, { reminderOffset: fields.reminderOffset, reminderDate: null });
    }
    if (fields.reminderDate !== undefined) {
      const reminderOffset = fields.reminderDate && CUSTOM_REMINDER;
      Object.assign(task, { reminderOffset, reminderDate: fields.reminderDate });
    }
    if (fields.isImportant !== undefined && fields.isImportant !== task.isImportant) {
      task.isImportant = fields.isImportant;
      if (task.completion < 100) {
        placeTask(state, task, state.tasklists.get(task.tasklist)!, task.isImportant ? 0 : undefined);
      }
    }
    if (completion !== undefined) {
      const hasChanged = completion !== task.completion;
      complete(state, task, completion);
      if (hasChanged) markChanged(state, user, task, 'completion');
      tellCompletion(ask, task);
    }
    if (
      fields.project !== undefined ||
      fields.tasklist !== undefined ||
      fields.tasklistPosition !== undefined
    ) {
      move(ask, task, to, fields.tasklistPosition);
    }
    if (fields.ganttPosition !== undefined) moveTo(to.project.gantt, task.id, fields.ganttPosition);
    if (fields.ganttWhatPosition !== undefined) moveTo(to.tasklist.gantt, task.id, fields.ganttWhatPosition);
    if (Object.keys(plan).length > 0) changePlan(state, to.project, task, plan);
    return { result: taskAnswer(ask, task) };
  }),
];
