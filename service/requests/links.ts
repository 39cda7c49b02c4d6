import type * as Server from '@/data/model/server';
import { pushSuccessors } from '@/data/rules/cascade';
import { getLag } from '@/data/rules/lags';
import { workHoursOf } from '../changes/plans';
import { planAround, scheduled, writePlans } from '../changes/schedule';
import { flag, needed, read, text } from '../http/body';
import { forbidden, found, wrong } from '../http/refusals';
import { type Signed, signed } from '../http/requests';
import { texts } from '../http/texts';
import { aLink } from '../make';
import { readTask, writeProject } from '../rights';
import { newId, type Project } from '../state';

const plannedProject = (ask: Signed<'project'>) => {
  const project = writeProject(ask, ask.path.project);
  if (project.isSchedulingLocked) throw forbidden();
  return project;
};

const linkOf = (ask: Signed<'project' | 'link'>) => {
  const project = plannedProject(ask);
  return { project, link: found(project.links.find(({ id }) => id === ask.path.link)) };
};

const leadsTo = ({ links }: Project, from: Server.Id, to: Server.Id) => {
  const reached = new Set([from]);
  for (const id of reached) for (const link of links) if (link.taskFrom === id) reached.add(link.taskTo);
  return reached.has(to);
};

export const linkRequests = [
  signed('POST projects/:project/dependencies/', (ask) => {
    const { state } = ask;
    const project = plannedProject(ask);
    const ends = read(ask.body, { taskFrom: text, taskTo: text });
    const taskAt = (end: keyof typeof ends) =>
      readTask(ask, { project: project.id, task: needed(ends[end], end) }).task;
    const [from, to] = [taskAt('taskFrom'), taskAt('taskTo')];
    const isKnown = project.links.some(({ taskFrom, taskTo }) => taskFrom === from.id && taskTo === to.id);
    if (isKnown || leadsTo(project, to.id, from.id)) throw wrong(texts.alreadyLinked);
    const link = aLink(newId(state, 'link'), from, to);
    project.links.push(link);
    const plan = planAround(state, project, from);
    writePlans(state, plan, pushSuccessors(plan, plan.tasks[0]!));
    return { result: link };
  }),

  signed('PATCH projects/:project/dependencies/:link/', (ask) => {
    const { project, link } = linkOf(ask);
    const isFrozen = needed(read(ask.body, { isFrozen: flag }).isFrozen, 'isFrozen');
    const taskAt = (id: Server.Id) => scheduled(id, ask.state.tasks.get(id)!);
    const lag = isFrozen ? getLag(taskAt(link.taskFrom), taskAt(link.taskTo), workHoursOf(project)) : null;
    if (isFrozen && !lag) throw wrong(texts.noLag);
    return { result: Object.assign(link, lag ?? { frozenLength: null, frozenUnit: null }) };
  }),

  signed('DELETE projects/:project/dependencies/:link/', (ask) => {
    const { project, link } = linkOf(ask);
    project.links = project.links.filter((other) => other !== link);
    return undefined;
  }),
];
