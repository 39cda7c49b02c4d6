import { TASKLISTS_INPUTS_LENGTHS, TASKLISTS_SORT_OPTIONS } from '@/data/model/tasklists';
import { tasklistAnswer } from '../answers/projects';
import { takeOut } from '../changes/items';
import { copyTasks } from '../changes/taskCopies';
import { deleteTasks, moveTasklist } from '../changes/taskMoves';
import { moveTo } from '../changes/taskOrder';
import { sortTasklist } from '../changes/taskSorting';
import { name, needed, oneOf, orNull, place, read, text } from '../http/body';
import { wrong } from '../http/refusals';
import { signed } from '../http/requests';
import { texts } from '../http/texts';
import { addTasklist } from '../make';
import { readTasklist, writeProject } from '../rights';
import type { Project } from '../state';

const tasklistName = name(TASKLISTS_INPUTS_LENGTHS.ADD_TASKLIST_INPUT_LENGTH);

const keepOne = (project: Project) => {
  if (project.tasklists.length === 1) throw wrong(texts.lastTasklist);
};

export const tasklistRequests = [
  signed('POST projects/:project/tasklists/', (ask) => {
    const { state, user } = ask;
    const project = writeProject(ask, ask.path.project);
    const fields = read(ask.body, { name: tasklistName, position: place, id: text });
    if (fields.id === undefined) {
      const tasklist = addTasklist(state, project, { name: needed(fields.name, 'name') });
      if (fields.position !== undefined) moveTo(project.tasklists, tasklist.id, fields.position);
      return { result: tasklistAnswer(ask, tasklist, true) };
    }
    const original = readTasklist(state, project, fields.id);
    const copy = addTasklist(state, project, { name: original.name, icon: original.icon });
    moveTo(project.tasklists, copy.id, project.tasklists.indexOf(original.id) + 1);
    const { links } = copyTasks(state, user, [{ from: original, to: copy }]);
    return { result: tasklistAnswer(ask, copy, true), impactedItems: links };
  }),

  signed('PATCH projects/:project/tasklists/:tasklist/', (ask) => {
    const { state, path } = ask;
    const project = writeProject(ask, path.project);
    const tasklist = readTasklist(state, project, path.tasklist);
    const { position, orderBy, ...fields } = read(ask.body, {
      name: tasklistName,
      icon: orNull(text),
      position: place,
      orderBy: oneOf(...Object.values(TASKLISTS_SORT_OPTIONS)),
      project: text,
    });
    const target = writeProject(ask, fields.project ?? project.id);
    if (target !== project) keepOne(project);

    if (fields.name !== undefined) tasklist.name = fields.name;
    if (fields.icon !== undefined) tasklist.icon = fields.icon;
    if (position !== undefined) moveTo(project.tasklists, tasklist.id, position);
    if (orderBy !== undefined) sortTasklist(state, tasklist, orderBy);
    if (target !== project) moveTasklist(state, tasklist, project, target);
    return { result: tasklistAnswer(ask, tasklist, orderBy !== undefined || target !== project) };
  }),

  signed('DELETE projects/:project/tasklists/:tasklist/', (ask) => {
    const { state, path } = ask;
    const project = writeProject(ask, path.project);
    const tasklist = readTasklist(state, project, path.tasklist);
    keepOne(project);
    deleteTasks(state, project, tasklist.gantt);
    takeOut(project.tasklists, tasklist.id);
    state.tasklists.delete(tasklist.id);
    return undefined;
  }),
];
