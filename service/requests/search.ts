/*
 * Searches what the reader may see for a piece of text and answers with hits grouped by kind. The
 * query and each candidate text go through the same folding, then a plain substring test decides.
 * The readable projects are chosen first, and tasklists, tasks and the parts of tasks are drawn
 * from those. Tasks and their parts come from generators, so the walk stops once a kind has its
 * full number of hits.
 */
import type * as Server from '@/data/model/server';
import { plainText } from '@/data/rules/comments';
import { memberAnswer, nameOf, type Reader } from '../answers/people';
import { signed } from '../http/requests';
import { levelIn, sees } from '../rights';
import { named, type Project, type State, type Task } from '../state';

const MOST = 50; // of a kind

/**
 * NFD splits a letter from its accent, so the accent can be dropped as a character of its own:
 * "FAÇADE" becomes "facade". Both sides of a comparison must pass through here.
 */
const fold = (text: string) =>
  text
    .normalize('NFD')
    .replace(/\p{Diacritic}/gu, '')
    .toLowerCase();

/** The first hits, without a look at what follows them. */
const firstOf = <Item, Hit>(items: Iterable<Item>, look: (item: Item) => Hit | false): Hit[] => {
  const hits: Hit[] = [];
  for (const item of items) {
    const hit = look(item);
    if (hit !== false) hits.push(hit);
    // Leaving the loop also ends a generator behind it, so later tasks are not even checked for
    // rights.
    if (hits.length === MOST) break;
  }
  return hits;
};

function* tasksIn({ state, user }: Reader, projects: Project[]): Generator<{ project: Project; task: Task }> {
  for (const project of projects) {
    const level = levelIn(user, project);
    for (const id of project.gantt) {
      const task = state.tasks.get(id)!;
      // Being in the project is not enough: a confidential task may be hidden from a reader at
      // this level. Actions, comments and attachments rely on this check too, as partsOf walks the
      // same tasks.
      if (sees(user, level, task)) yield { project, task };
    }
  }
}

/**
 * Yields the parts of one kind from each visible task, together with the place of that task, so
 * that a hit can be shown with its task and project.
 */
function* partsOf<Key extends 'actions' | 'comments' | 'attachments'>(
  reader: Reader,
  projects: Project[],
  key: Key,
): Generator<{ part: Task[Key][number]; task: Server.TaskPlace }> {
  for (const { project, task } of tasksIn(reader, projects)) {
    for (const part of task[key]) yield { part, task: { ...named(task), project: named(project) } };
  }
}

const tasklistsIn = (state: State, projects: Project[]) =>
  projects.flatMap((project) =>
    project.tasklists.map((id) => ({ project, tasklist: state.tasklists.get(id)! })),
  );

const search = (reader: Reader, query: string, ids: Server.Id[] | undefined): Server.SearchResults => {
  const { state, user } = reader;
  const wanted = fold(query);
  const has = (...texts: string[]) => texts.some((text) => fold(text).includes(wanted));
  // Archived projects and those where the user has level 0 drop out. The ids from the address can
  // narrow this list but not widen it; undefined means no narrowing.
  const projects = [...state.projects.values()].filter(
    (project) =>
      project.archivedAt === null && levelIn(user, project) !== 0 && (!ids || ids.includes(project.id)),
  );
  // Members come from the user's account, not from the projects, so a narrowing by project leaves
  // them untouched.
  const members = state.accounts.get(user.account)!.members.map((id) => state.members.get(id)!);
  return {
    members: firstOf(
      members,
      (member) => has(nameOf(state, member), member.description) && memberAnswer(reader, member),
    ),
    projects: firstOf(projects, (project) => has(project.name) && named(project)),
    tasklists: firstOf(
      tasklistsIn(state, projects),
      ({ project, tasklist }) => has(tasklist.name) && { ...named(tasklist), project: named(project) },
    ),
    tasks: firstOf(
      tasksIn(reader, projects),
      ({ project, task }) =>
        has(task.name, task.description) && {
          ...named(task),
          description: task.description,
          project: named(project),
        },
    ),
    actions: firstOf(
      partsOf(reader, projects, 'actions'),
      ({ part, task }) => has(part.name) && { ...named(part), member: part.member, task },
    ),
    comments: firstOf(partsOf(reader, projects, 'comments'), ({ part, task }) => {
      // The match is made on the readable text, so that the JSON around it, such as the word
      // "blocks", gives no hits.
      const currentText = plainText(part.text);
      return has(currentText) && { id: part.id, currentText, task };
    }),
    attachments: firstOf(
      partsOf(reader, projects, 'attachments'),
      ({ part, task }) => has(part.filename) && { id: part.id, filename: part.filename, task },
    ),
  };
};

export const searchRequests = [
  signed('GET global/search/:query/', (ask) => ({
    result: search(ask, ask.path.query, ask.query.projects?.split(',')),
  })),
];
