import type * as Server from '@/data/model/server';
import { lastDayOf } from '../calendarDays';
import type { Language } from '../http/texts';
import { levelIn, sees } from '../rights';
import type { Buzz, Task } from '../state';
import { nameOf, person, type Reader } from './people';

/** The first and the last day of a plan. */
const whenText = ({ start, finish }: Task, language: Language) => {
  const days = [start?.date, finish && lastDayOf(finish)];
  const locale = language === 'fr' ? 'fr-FR' : 'en-GB';
  const format = new Intl.DateTimeFormat(locale, { dateStyle: 'medium', timeZone: 'UTC' });
  return [...new Set(days.flatMap((day) => (day ? format.format(Date.parse(day)) : [])))].join(' – ');
};

/** A buzz outlives its task; then the name alone is left. */
const taskAnswer = ({ state, user, language }: Reader, { id, name }: Server.Named): Server.BuzzTask => {
  const task = state.tasks.get(id);
  const project = task && state.projects.get(task.project);
  if (!task || !project || !sees(user, levelIn(user, project), task)) {
    return { id, name, completion: 0, isImportant: false, commentCount: 0, who: '', when: '' };
  }
  return {
    id,
    name: task.name,
    completion: task.completion,
    isImportant: task.isImportant,
    commentCount: task.comments.length,
    who: task.members.map((member) => nameOf(state, state.members.get(member.id)!)).join(', '),
    when: whenText(task, language),
  };
};

export const buzzAnswer = (reader: Reader, buzz: Buzz): Required<Server.Buzz> => ({
  ...buzz,
  fromUser: person(reader.state, buzz.fromUser),
  task: buzz.task && taskAnswer(reader, buzz.task),
  // Somebody who has deleted the account since has no name any more.
  buzzChildren: buzz.buzzChildren.flatMap((child) => {
    const fromUser = person(reader.state, child.fromUser);
    return fromUser ? { ...child, fromUser } : [];
  }),
});
