import type * as Server from '@/data/model/server';
import { takeOut } from '../changes/items';
import { labelLike } from '../changes/taskMoves';
import { color, flag, needed, read, text } from '../http/body';
import { forbidden, found } from '../http/refusals';
import { type Signed, signed } from '../http/requests';
import { mayWrite, readProject, writeTask } from '../rights';
import { instant, type Project, type State } from '../state';

const look = { name: text, color };

/** Whoever changes tasks gives the project its labels. */
const labelled = (ask: Signed<'project'>) => {
  const project = readProject(ask, ask.path.project);
  if (project.archivedAt !== null || !mayWrite(ask.user, project)) throw forbidden();
  return project;
};

const takeOffTasks = (state: State, project: Project, label: Server.Id) => {
  for (const id of project.gantt) takeOut(state.tasks.get(id)!.labels, label);
};

export const labelRequests = [
  signed('POST projects/:project/labels/', (ask) => {
    const project = labelled(ask);
    const { name = '', color: given } = read(ask.body, look);
    return { result: labelLike(ask.state, project, { name, color: needed(given, 'color') }) };
  }),

  signed('PATCH projects/:project/labels/:label/', (ask) => {
    const project = labelled(ask);
    const label = found(project.labels.find(({ id }) => id === ask.path.label));
    const fields = read(ask.body, { ...look, isVisible: flag });
    Object.assign(label, fields);
    if (!label.isVisible) takeOffTasks(ask.state, project, label.id);
    return { result: label };
  }),

  signed('DELETE projects/:project/labels/:label/', (ask) => {
    const project = labelled(ask);
    const label = found(project.labels.find(({ id }) => id === ask.path.label));
    project.labels = project.labels.filter((other) => other !== label);
    takeOffTasks(ask.state, project, label.id);
    return undefined;
  }),

  signed('POST projects/:project/tasks/:task/labels/', (ask) => {
    const { project, task } = writeTask(ask, ask.path);
    const fields = read(ask.body, { ...look, label: text });
    const { name = '' } = fields;
    const label =
      fields.label === undefined
        ? labelLike(ask.state, project, { name, color: needed(fields.color, 'color') })
        : found(project.labels.find(({ id }) => id === fields.label));
    if (!task.labels.includes(label.id)) task.labels.push(label.id);
    task.lastModified = instant(ask.state);
    return { result: label };
  }),

  signed('DELETE projects/:project/tasks/:task/labels/:label/', (ask) => {
    const { task } = writeTask(ask, ask.path);
    takeOut(task.labels, ask.path.label);
    task.lastModified = instant(ask.state);
    return undefined;
  }),
];
