import type * as Server from '@/data/model/server';
import type { Buzz, Task } from '../state';
import { nameOf, person, type Reader } from './people';

const DAY = 86_400_000;

/** The first and the last day of a task's plan, as a text. */
const whenOf = ({ language }: Reader, { start, finish }: Pick<Task, 'start' | 'finish'>) => {
  const days = [
    start && Date.parse(start.date),
    // A finish is exclusive.
    finish && Date.parse(finish.date) - (finish.offset === 0 ? DAY : 0),
  ];
  const format = new Intl.DateTimeFormat(language, { dateStyle: 'medium', timeZone: 'UTC' });
  const texts = days.flatMap((day) => (day === null ? [] : format.format(day)));
  return [...new Set(texts)].join(' – ');
};

const taskAnswer = (reader: Reader, named: Server.Named): Server.BuzzTask => {
  const { state } = reader;
  const task = state.tasks.get(named.id);
  if (!task) return { ...named, completion: 0, isImportant: false, commentCount: 0, who: '', when: '' };
  return {
    ...named,
    completion: task.completion,
    isImportant: task.isImportant,
    commentCount: task.comments.length,
    who: task.members.map(({ id }) => nameOf(state, state.members.get(id)!)).join(', '),
    when: whenOf(reader, task),
  };
};

export const buzzAnswer = (reader: Reader, buzz: Buzz): Server.Buzz => ({
  ...buzz,
  fromUser: person(reader.state, buzz.fromUser),
  task: buzz.task && taskAnswer(reader, buzz.task),
  // Somebody who has deleted the account since has no name any more.
  buzzChildren: buzz.buzzChildren.flatMap((child) => {
    const fromUser = person(reader.state, child.fromUser);
    return fromUser ? { ...child, fromUser } : [];
  }),
});
