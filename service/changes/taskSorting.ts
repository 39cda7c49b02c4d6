import type * as Server from '@/data/model/server';
import { compareTimeslots } from '@/data/time';
import { nameOf } from '../answers/people';
import type { Project, State, Task, Tasklist } from '../state';
import { importantCount } from './taskOrder';

type Key = string | number | Server.Timeslot | null | undefined;

const alphabet = new Intl.Collator(undefined, { numeric: true });

const compare = (one: Key, other: Key): number => {
  if (typeof one === 'string') return alphabet.compare(one, other as string);
  if (typeof one === 'number') return one - (other as number);
  return compareTimeslots(one, other as Server.Timeslot);
};

const keys = (state: State, project: Project): Record<string, (task: Task) => Key> => ({
  name: (task) => task.name,
  completion: (task) => task.completion,
  start: (task) => task.start,
  finish: (task) => task.finish,
  label: (task) => project.labels.find((label) => task.labels.includes(label.id))?.name,
  member: (task) => task.members[0] && nameOf(state, state.members.get(task.members[0].id)!),
  number: (task) => task.number,
});

/**
 * Sorts the important, the other open and the completed tasks, each for themselves. A "-" in front turns the order
 * round; tasks that lack what they are sorted by stay last.
 */
export const sortTasklist = (state: State, tasklist: Tasklist, orderBy: string) => {
  const keyOf = keys(state, state.projects.get(tasklist.project)!)[orderBy.replace('-', '')]!;
  const direction = orderBy.startsWith('-') ? -1 : 1;
  const sorted = (ids: Server.Id[]) => {
    const entries = ids.map((id) => ({ id, key: keyOf(state.tasks.get(id)!) }));
    const [lacking, others] = [
      entries.filter(({ key }) => key == null),
      entries.filter(({ key }) => key != null),
    ];
    others.sort((one, other) => direction * compare(one.key, other.key));
    return [...others, ...lacking].map(({ id }) => id);
  };
  const important = importantCount(state, tasklist);
  tasklist.open = [...sorted(tasklist.open.slice(0, important)), ...sorted(tasklist.open.slice(important))];
  tasklist.completed = sorted(tasklist.completed);
};
