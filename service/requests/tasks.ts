import { BUZZ_TYPE_CODE } from '@/data/model/buzzTypes';
import type * as Server from '@/data/model/server';
import { TASKS_INPUTS_LENGTHS } from '@/data/model/tasks';
import { rowsFor, taskAnswer } from '../answers/tasks';
import { sendTaskBuzz, usersOn } from '../changes/buzzes';
import { createTask } from '../changes/newTasks';
import { copyTask } from '../changes/taskCopies';
import { deleteTasks, repetitionsOf } from '../changes/taskMoves';
import { list, name, needed, oneOf, read, text, timeslot } from '../http/body';
import { page } from '../http/pages';
import { forbidden } from '../http/refusals';
import { signed } from '../http/requests';
import { canCreateTask, levelIn, readProject, readTask, readTasklist, sees, writeTask } from '../rights';
import { instant, type Project, type State, type Task } from '../state';

const SECTIONS: Server.Section[] = [
  'completion',
  'comments',
  'attachments',
  'actions',
  'timeslots',
  'timelogs',
];

const latestFirst = (tasks: Task[]) =>
  tasks.sort((one, other) => (other.completedAt ?? '').localeCompare(one.completedAt ?? ''));

/** The completed tasks that an open one is linked to: their links would lead nowhere without them. */
const linkedToOpen = (state: State, project: Project): Task[] => {
  const isOpen = (id: Server.Id) => state.tasks.get(id)!.completion < 100;
  const ids = project.links.flatMap(({ taskFrom, taskTo }) => {
    if (isOpen(taskFrom) === isOpen(taskTo)) return [];
    return isOpen(taskFrom) ? taskTo : taskFrom;
  });
  return [...new Set(ids)].map((id) => state.tasks.get(id)!);
};

export const taskRequests = [
  signed('GET projects/:project/tasks/', (ask) => {
    const { state, user, query } = ask;
    const project = readProject(ask, ask.path.project);
    const tasklists = project.tasklists.map((id) => state.tasklists.get(id)!);
    const asked = query.tasklist === undefined ? tasklists : [readTasklist(state, project, query.tasklist)];
    const ids = asked.flatMap((tasklist) => (query.completed === '1' ? tasklist.completed : tasklist.open));
    let tasks = ids.map((id) => state.tasks.get(id)!);
    if (query.completed === '1' && asked.length > 1) tasks = latestFirst(tasks);

    const first = state.tasks.get(query.task ?? '');
    const isShown = first?.project === project.id && sees(user, levelIn(user, project), first);
    if (isShown) tasks = [first, ...tasks.filter((task) => task !== first)];

    const row = rowsFor(ask);
    const result = page(tasks, query, (task) =>
      isShown && task === first ? taskAnswer(ask, task) : row(task),
    );
    if ((query.page ?? '1') !== '1') return { result };
    const byList = (kind: 'open' | 'completed') =>
      Object.fromEntries(tasklists.map((tasklist) => [tasklist.id, tasklist[kind]]));
    return {
      result,
      impactedItems: {
        tasklistTasks: byList('open'),
        tasklistCompletedTasks: byList('completed'),
        ganttTasks: project.gantt,
        relatedTasks: linkedToOpen(state, project).map(row),
      },
    };
  }),

  signed('POST projects/:project/tasks/', (ask) => {
    const { state, user } = ask;
    const project = readProject(ask, ask.path.project);
    if (project.archivedAt !== null || !canCreateTask(user, project)) throw forbidden();
    const { id, ...fields } = read(ask.body, {
      id: text,
      name: name(TASKS_INPUTS_LENGTHS.ADD_TASK_INPUT_LENGTH),
      tasklist: text,
      member: text,
      accountMemberId: text,
      start: timeslot,
      finish: timeslot,
    });
    if (id !== undefined) {
      const { task } = writeTask(ask, { project: project.id, task: id });
      const copy = copyTask(state, user, task);
      const repetitions = repetitionsOf(state, project, task).map((repetition) =>
        Object.assign(copyTask(state, user, repetition), { recurringTask: copy.id }),
      );
      return { result: taskAnswer(ask, copy), impactedItems: repetitions.map(rowsFor(ask)) };
    }
    const task = createTask(ask, project, { ...fields, name: needed(fields.name, 'name') });
    sendTaskBuzz(state, user, usersOn(state, task), task, { buzzType: BUZZ_TYPE_CODE.TASK_STATUS_CREATE });
    return { result: taskAnswer(ask, task) };
  }),

  signed('GET projects/:project/tasks/:task/', (ask) => ({
    result: taskAnswer(ask, readTask(ask, ask.path).task),
  })),

  signed('DELETE projects/:project/tasks/:task/', (ask) => {
    const { state, user } = ask;
    const { project, task } = writeTask(ask, ask.path);
    sendTaskBuzz(state, user, usersOn(state, task), task, {
      buzzType: BUZZ_TYPE_CODE.TASK_DELETED,
      description: task.name,
    });
    deleteTasks(state, project, [task.id, ...repetitionsOf(state, project, task).map((other) => other.id)]);
    return undefined;
  }),

  signed('PATCH projects/:project/tasks/:task/seen/', (ask) => {
    const { task } = readTask(ask, ask.path);
    const sections = list(oneOf(...SECTIONS))(ask.body, 'the body');
    const now = instant(ask.state);
    const seen = {
      ...task.lastSeen[ask.user.id],
      ...Object.fromEntries(sections.map((section) => [section, now])),
    };
    task.lastSeen[ask.user.id] = seen;
    return { result: seen };
  }),
];
