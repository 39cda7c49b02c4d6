import type { OfTask } from '@/data/api/sharedPaths';
import type { TaskPatchFields } from '@/data/api/tasks';
import * as tasksApi from '@/data/api/tasks';
import { modifier, type RequestContext } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import { TASK_EVENT_IDS } from '@/data/model/historyEventIds';
import type { Reminder, Section, TaskPricing, Timeslot } from '@/data/model/server';
import type { Task } from '@/data/model/tasks';
import { sentCustomValue, withCustomValue } from '../customValues';
import { given } from '../given';
import { setTaskHistory } from './history';
import type { EventId } from './historyEvents';
import { planQueue, settleTask } from './settleTask';

const { TASK_RENAME, TASK_CONFIDENTIAL, TASK_ANCHOR, TASK_REMINDER } = TASK_EVENT_IDS.task;

interface FieldChange<Fields> {
  sent: (fields: Fields) => TaskPatchFields;
  shown: (fields: Fields, task: Task, store: Store) => Partial<Task>;
  event?: EventId;
}

/** A change of a task that touches nothing else and shows at once. */
const fieldModifier = <const Name extends string, Fields>(
  requestName: Name,
  { sent, shown, event }: FieldChange<Fields>,
) =>
  modifier({
    requestName,
    isOptimistic: true,
    modify: ({ clients, param }: RequestContext<OfTask & Fields>) =>
      tasksApi.patchTask(clients.restClient, param.projectId, param.taskId, sent(param)),
    onSuccess: ({ store, param }) => {
      const tasks = store.collections.get('tasks');
      const task = tasks.getEntity(param.taskId);
      if (!task) return;
      tasks.setEntity({ id: task.id, ...shown(param, task, store) });
      if (event) setTaskHistory(store, task.id, event);
    },
  });

export const renameTask = fieldModifier('renameTask', {
  sent: ({ newTaskName }: { newTaskName: string }) => ({ newTaskName }),
  shown: ({ newTaskName }) => ({ name: newTaskName }),
  event: TASK_RENAME,
});

export const updateTaskDescription = fieldModifier('updateTaskDescription', {
  sent: ({ newTaskDescription }: { newTaskDescription: string }) => ({ newTaskDescription }),
  shown: ({ newTaskDescription }) => ({ description: newTaskDescription }),
});

export const updateTaskIsMilestone = fieldModifier('updateTaskIsMilestone', {
  sent: ({ isMilestone }: { isMilestone: boolean }) => ({ isMilestone }),
  shown: ({ isMilestone }) => ({ isMilestone }),
});

type ReminderValue = Reminder | null;
type ReminderDate = Timeslot | null;

/** Says that a reminder has a date of its own. */
const DATED = 3000;

export const updateTaskReminder = fieldModifier('updateTaskReminder', {
  sent: ({ reminderOffset }: { reminderOffset: ReminderValue }) => ({ reminderOffset }),
  shown: ({ reminderOffset }) => ({ reminderOffset, reminderDate: null }),
  event: TASK_REMINDER,
});

export const updateTaskReminderDate = fieldModifier('updateTaskReminderDate', {
  sent: ({ reminderDateTimeSlot }: { reminderDateTimeSlot: ReminderDate }) => ({
    reminderDate: reminderDateTimeSlot,
  }),
  shown: ({ reminderDateTimeSlot }) => ({
    reminderOffset: reminderDateTimeSlot && DATED,
    reminderDate: reminderDateTimeSlot,
  }),
});

/** The user's own reminder. */
export const updateTaskUserReminder = fieldModifier('updateTaskUserReminder', {
  sent: ({ userReminderOffset }: { userReminderOffset: ReminderValue }) => ({ userReminderOffset }),
  shown: ({ userReminderOffset }) => ({ userReminderOffset, userReminderDate: null }),
});

export const updateTaskUserReminderDate = fieldModifier('updateTaskUserReminderDate', {
  sent: ({ userReminderDateTimeSlot }: { userReminderDateTimeSlot: ReminderDate }) => ({
    userReminderDate: userReminderDateTimeSlot,
  }),
  shown: ({ userReminderDateTimeSlot }) => ({
    userReminderOffset: userReminderDateTimeSlot && DATED,
    userReminderDate: userReminderDateTimeSlot,
  }),
});

export const updateTaskBudget = fieldModifier('updateTaskBudget', {
  sent: ({ pricing }: { pricing: Partial<TaskPricing> }) => pricing,
  shown: ({ pricing }, task) => ({ pricing: { ...task.pricing, ...pricing } as TaskPricing }),
});

export const modifyTaskSubscriptionCustomValue = fieldModifier('modifyTaskSubscriptionCustomValue', {
  sent: sentCustomValue,
  shown: (change, task, store) => ({
    subscriptionCustomValues: withCustomValue(store, task.subscriptionCustomValues, change),
  }),
});

/** Tasks that links tie to an anchored one have to fit its place in time. */
export const updateTaskIsAnchor = modifier({
  requestName: 'updateTaskIsAnchor',
  isOptimistic: true,
  queue: planQueue,
  modify: ({ clients, param }: RequestContext<OfTask & { isAnchor: boolean }>) =>
    tasksApi.patchTask(clients.restClient, param.projectId, param.taskId, { isAnchor: param.isAnchor }),
  onSuccess: ({ store, param: { taskId, isAnchor } }) => {
    settleTask(store, taskId, { plan: { isAnchor } });
    setTaskHistory(store, taskId, TASK_ANCHOR);
  },
});

export const updateTaskIsConfidential = modifier({
  requestName: 'updateTaskIsConfidential',
  modify: ({ clients, param }: RequestContext<OfTask & { isConfidential: boolean }>) =>
    tasksApi.patchTask(clients.restClient, param.projectId, param.taskId, {
      isConfidential: param.isConfidential,
    }),
  onSuccess: ({ store, response, param }) => {
    const { isConfidential = param.isConfidential, hasAccess } = response?.result ?? {};
    store.collections
      .get('tasks')
      .updateEntity({ id: param.taskId, ...given({ isConfidential, hasAccess }) });
    setTaskHistory(store, param.taskId, TASK_CONFIDENTIAL);
  },
});

/** Says which parts of a task the user has looked at. */
export const updateSeenTask = modifier({
  requestName: 'updateSeenTask',
  isIndependent: true,
  modify: ({ clients, param }: RequestContext<OfTask & { sectionNames: readonly Section[] }>) =>
    tasksApi.updateSeenTask(clients.restClient, param.projectId, param.taskId, param.sectionNames),
  onSuccess: ({ store, response, param: { taskId } }) => {
    const tasks = store.collections.get('tasks');
    const lastSeen = { ...tasks.getEntity(taskId)?.lastSeen, ...response?.result };
    tasks.updateEntity({ id: taskId, lastSeen });
  },
});

export const notifyTask = modifier({
  requestName: 'notifyTask',
  modify: ({ clients, param }: RequestContext<OfTask>) =>
    tasksApi.notifyTask(clients.restClient, param.projectId, param.taskId),
});
