import type { OfTask } from '@/data/api/sharedPaths';
import * as taskScheduleApi from '@/data/api/taskSchedule';
import * as tasksApi from '@/data/api/tasks';
import { NO_BODY } from '@/data/manager/answers';
import type { RestClient } from '@/data/manager/RestClient';
import { modifier, type RequestContext } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import { type Planning, pickDays, pickFinishDay, pickStartDay } from '@/data/rules/pickedDays';
import { dropFinishHour, dropStartHour, pickFinishHour, pickStartHour } from '@/data/rules/pickedHours';
import { pickLength } from '@/data/rules/pickedLength';
import { editSchedule, hasCountableLength, type PlanEdit, scheduleOf } from '@/data/rules/planEdits';
import { formatDate, type PlanningMode, type Timeslot, type TimeUnitKey } from '@/data/time';
import { getListIfObject, setTasksSchedulingVersion } from './ganttVersions';
import { getPlanning, noteEditInHistory, storeEdit } from './planning';
import { planQueue, settleTask } from './settleTask';

const removals = {
  start: taskScheduleApi.deleteTaskStart,
  finish: taskScheduleApi.deleteTaskFinish,
  length: taskScheduleApi.deleteTaskDuration,
  timeblock: taskScheduleApi.deleteTaskTimeblock,
};

async function send(
  rest: RestClient,
  { projectId, taskId }: OfTask,
  edit: PlanEdit,
): Promise<taskScheduleApi.PlanAnswer> {
  switch (edit.kind) {
    case 'start':
      return taskScheduleApi.updateTaskStart(rest, projectId, taskId, edit.timeslot, edit.isAnytime);
    case 'finish':
      return taskScheduleApi.updateTaskFinish(rest, projectId, taskId, edit.timeslot, edit.isAnytime);
    case 'length':
      return taskScheduleApi.updateTaskDuration(rest, projectId, taskId, edit, edit.isAnytime);
    case 'timeblock':
      return taskScheduleApi.updateTaskTimeblock(rest, projectId, taskId, edit.timeblock, edit.isAnytime);
    case 'removal':
      await removals[edit.of](rest, projectId, taskId);
  }
}

/** What is sent always says whether every hour counts. */
const withAnytime = (edit: PlanEdit, planning: Planning): PlanEdit => ({
  ...edit,
  isAnytime: editSchedule(scheduleOf(planning.task), edit, planning).isAnytime,
});

/** A change of a task's schedule. Where what was picked makes no edit, nothing is sent and nothing changes. */
const planModifier = <const Name extends string, Picked extends OfTask = OfTask>(
  requestName: Name,
  getEdit: (planning: Planning, picked: Picked, store: Store) => PlanEdit | null,
  { isInHistory = true } = {},
) =>
  modifier({
    requestName,
    isOptimistic: true,
    queue: planQueue,
    getParam: ({ store, rawParam }: { store: Store; rawParam: Picked }) => {
      const { projectId, taskId } = rawParam;
      const planning = getPlanning(store, rawParam);
      const edit = planning && getEdit(planning, rawParam, store);
      return {
        projectId,
        taskId,
        edit: edit && hasCountableLength(edit) ? withAnytime(edit, planning) : null,
      };
    },
    modify: async ({
      clients,
      param,
    }: RequestContext<OfTask & { edit: PlanEdit | null }>): Promise<taskScheduleApi.PlanAnswer> =>
      param.edit ? ((await send(clients.restClient, param, param.edit)) ?? NO_BODY) : undefined,
    onSuccess: ({ store, response, param: { edit, ...ofTask } }) => {
      const before = store.collections.get('tasks').getEntity(ofTask.taskId);
      if (!edit || !before) return;
      storeEdit(store, ofTask, edit, response && (response.result ?? {}));
      if (isInHistory) noteEditInHistory(store, before, edit);
      const gap = response?.extraData?.tasksSchedulingGap;
      if (gap) setTasksSchedulingVersion(store.collections, getListIfObject(gap), ofTask.projectId);
    },
  });

/** Without it, the task stays in worked time or out of it. */
type Deduced = OfTask & { deduceIsAnytime?: boolean };
const keptAnytime = ({ task }: Planning, { deduceIsAnytime }: Deduced) =>
  deduceIsAnytime ? undefined : task.isAnytime;

export const updateStart = planModifier(
  'updateStart',
  (planning, picked: Deduced & { startTimeslot: Timeslot }) => ({
    kind: 'start',
    timeslot: picked.startTimeslot,
    isAnytime: keptAnytime(planning, picked),
  }),
);

export const updateFinish = planModifier(
  'updateFinish',
  (planning, picked: Deduced & { finishTimeslot: Timeslot }) => ({
    kind: 'finish',
    timeslot: picked.finishTimeslot,
    isAnytime: keptAnytime(planning, picked),
  }),
);

export const updateDuration = planModifier(
  'updateDuration',
  (planning, picked: Deduced & { length: number; unit?: TimeUnitKey }) => ({
    kind: 'length',
    length: picked.length,
    unit: picked.unit,
    isAnytime: keptAnytime(planning, picked),
  }),
);

type Timeblock = Timeslot & { length: number };

export const createTimeblock = planModifier(
  'createTimeblock',
  (_, { newTimeblock }: OfTask & { newTimeblock: Timeblock }) => ({
    kind: 'timeblock',
    timeblock: newTimeblock,
  }),
  { isInHistory: false },
);

export const updateTimeblock = planModifier(
  'updateTimeblock',
  (
    { task },
    { timeblock, isAnytime = task.isAnytime }: OfTask & { timeblock: Timeblock; isAnytime?: boolean | null },
  ) => ({
    kind: 'timeblock',
    timeblock,
    isAnytime,
  }),
);

export const removeStart = planModifier('removeStart', () => ({ kind: 'removal', of: 'start' }));
export const removeFinish = planModifier('removeFinish', () => ({ kind: 'removal', of: 'finish' }));
export const removeDuration = planModifier('removeDuration', () => ({ kind: 'removal', of: 'length' }));
export const removeTimeblock = planModifier('removeTimeblock', () => ({ kind: 'removal', of: 'timeblock' }));

type PickedDay = OfTask & { newDate: Date };
/** In quarter hours from midnight. */
type PickedHour = OfTask & { newOffset: number };

export const updateStartDate = planModifier('updateStartDate', (planning, { newDate }: PickedDay) =>
  pickStartDay(planning, formatDate(newDate)),
);

export const updateFinishDate = planModifier('updateFinishDate', (planning, { newDate }: PickedDay) =>
  pickFinishDay(planning, formatDate(newDate)),
);

export const updateStartFinishDate = planModifier(
  'updateStartFinishDate',
  (planning, { newStartDate, newFinishDate }: OfTask & { newStartDate: Date; newFinishDate: Date }) =>
    pickDays(planning, formatDate(newStartDate), formatDate(newFinishDate)),
);

export const updateStartHour = planModifier('updateStartHour', (planning, { newOffset }: PickedHour, store) =>
  pickStartHour(planning, newOffset, formatDate(store.now)),
);

export const updateFinishHour = planModifier('updateFinishHour', (planning, { newOffset }: PickedHour) =>
  pickFinishHour(planning, newOffset),
);

export const removeStartHour = planModifier('removeStartHour', dropStartHour);
export const removeFinishHour = planModifier('removeFinishHour', dropFinishHour);

export const updateTaskDuration = planModifier(
  'updateTaskDuration',
  (planning, { newLength, newUnit }: OfTask & { newLength: number; newUnit?: TimeUnitKey }) =>
    pickLength(planning, newLength, newUnit),
);

/** Says which two components are fixed. The task stays where it is. */
export const updatePlanningMode = modifier({
  requestName: 'updatePlanningMode',
  isOptimistic: true,
  queue: planQueue,
  modify: ({ clients, param }: RequestContext<OfTask & { planningMode: PlanningMode | null }>) =>
    tasksApi.patchTask(clients.restClient, param.projectId, param.taskId, {
      planningMode: param.planningMode,
    }),
  onSuccess: ({ store, param: { taskId, planningMode } }) =>
    settleTask(store, taskId, { plan: { planningMode } }),
});

export const updateTaskIsAnytime = modifier({
  requestName: 'updateTaskIsAnytime',
  isOptimistic: true,
  queue: planQueue,
  modify: ({ clients, param }: RequestContext<OfTask & { isAnytime: boolean }>) =>
    tasksApi.patchTask(clients.restClient, param.projectId, param.taskId, { isAnytime: param.isAnytime }),
  onSuccess: ({ store, param: { taskId, isAnytime } }) => settleTask(store, taskId, { plan: { isAnytime } }),
});
