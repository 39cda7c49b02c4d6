import { defineCollection, type Filled } from './collection';
import type * as Server from './server';
import { without } from './without';

export interface Tasklist extends Omit<Filled<Server.Tasklist, 'completedCount'>, 'tasks' | 'icon'> {
  icon: string;
  /** The open tasks in list order. */
  tasksIds?: Server.Id[];
  /** The completed tasks that are loaded, the latest first. */
  completedTasksIds?: Server.Id[];
  ganttWhatTasksIds?: Server.Id[];
}

const USUAL_ICON = 'icon-list';
const trim = without(['tasks']);

export const tasklistsDef = defineCollection<Tasklist, { tasks: unknown; icon: string | null }>()({
  key: 'tasklists',
  idKey: 'id',
  entitySetter: (tasklist) => {
    const stored = trim(tasklist);
    return (stored.icon === null ? { ...stored, icon: USUAL_ICON } : stored) as Tasklist;
  },
  blank: { icon: USUAL_ICON, completedCount: 0 },
});

export const TASKLISTS_INPUTS_LENGTHS = { ADD_TASKLIST_INPUT_LENGTH: 70 } as const;

/** A leading "-" reverses the order. */
export const TASKLISTS_SORT_OPTIONS = {
  NAME: 'name',
  NAME_REVERSE: '-name',
  COMPLETION: 'completion',
  COMPLETION_REVERSE: '-completion',
  START: 'start',
  START_REVERSE: '-start',
  FINISH: 'finish',
  FINISH_REVERSE: '-finish',
  LABEL: 'label',
  LABEL_REVERSE: '-label',
  MEMBER: 'member',
  MEMBER_REVERSE: '-member',
  NUMBER: 'number',
  NUMBER_REVERSE: '-number',
} as const;
