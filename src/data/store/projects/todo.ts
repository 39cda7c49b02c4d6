import type { Store } from '@/data/manager/storeTypes';
import type { Project, Task, Tasklist } from '@/data/model';
import type { Id } from '@/data/model/server';
import { compareTimeslots, convertStartDate, hasFinish, hasStart, timeUnitsKeys } from '@/data/time';
import { derived } from '../derived';
import { type RelatedEntities, readRelatedEntities } from '../tasks/tasks';
import { isCompleted } from './projectTasks';

/** Open tasks count first, important ones among them; completed ones follow. */
type Place = { tasklistPosition: number };
interface TodoTask extends Task, RelatedEntities, Place {}
interface TodoTasklist {
  tasklist: Tasklist;
  importantTasks: TodoTask[];
  /** The other open tasks. */
  tasks: TodoTask[];
  /** Those that are loaded; `tasklist.completedCount` tells how many there are. */
  completedTasks: TodoTask[];
}

const showTask = derived((task: Task, parts: RelatedEntities & Place): TodoTask => ({ ...task, ...parts }));
const showTasklist = derived(
  (tasklist: Tasklist, tasks: Omit<TodoTasklist, 'tasklist'>): TodoTasklist => ({ tasklist, ...tasks }),
);

/** The lists of a project with their tasks. Tasks that did not change come out as the same objects. */
export function getTodoTasklists(store: Store, project: Project): TodoTasklist[] {
  const readEntities = readRelatedEntities(store);
  const getTasks = (ids: readonly Id[] | undefined, firstPosition = 0) =>
    store.collections
      .get('tasks')
      .getEntities(ids)
      .map((task, index) =>
        showTask(task, { ...readEntities(task), tasklistPosition: firstPosition + index }),
      );
  const tasklists = store.collections.get('tasklists').getEntities(project.tasklistsIds);
  return tasklists.map((tasklist) => {
    const open = getTasks(tasklist.tasksIds);
    return showTasklist(tasklist, {
      importantTasks: open.filter((task) => task.isImportant),
      tasks: open.filter((task) => !task.isImportant),
      completedTasks: getTasks(tasklist.completedTasksIds, open.length),
    });
  });
}

/** Of each recurring series, the open tasks after the next one to come: the to-do view hides them. */
export function getFilteredRecurringTaskIds({ collections, now }: Store, project: Project) {
  const unit = timeUnitsKeys.hours;
  const currentSlot = { ...convertStartDate(now, unit), unit };
  const upcoming = new Map<Id, Task[]>();
  for (const { tasksIds } of collections.get('tasklists').getEntities(project.tasklistsIds)) {
    for (const task of collections.get('tasks').getEntities(tasksIds)) {
      const { id, gantt, planningMode, recurringTask, recurringRule } = task;
      const isDated = gantt && (hasStart(planningMode) || hasFinish(planningMode));
      if (!isDated || isCompleted(task) || !(recurringTask || recurringRule)) continue;
      if (compareTimeslots(dateOf(task), currentSlot) < 0) continue;
      const series = recurringTask || id;
      upcoming.set(series, [...(upcoming.get(series) ?? []), task]);
    }
  }
  return [...upcoming.values()].flatMap((tasks) =>
    tasks
      .sort((one, other) => compareTimeslots(dateOf(one), dateOf(other)))
      .slice(1)
      .map(({ id }) => id),
  );
}

const dateOf = ({ gantt }: Task) => gantt.start ?? gantt.finish;
