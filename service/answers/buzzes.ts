import type * as Server from '@/data/model/server';
import type { Language } from '../http/texts';
import { levelIn, sees } from '../rights';
import type { Buzz, Task } from '../state';
import { nameOf, person, type Reader } from './people';

const dayText = (timeslot: Server.Timeslot, language: Language) =>
  new Intl.DateTimeFormat(language === 'fr' ? 'fr-FR' : 'en-GB', {
    dateStyle: 'medium',
    timeZone: 'UTC',
  }).format(new Date(timeslot.date));

const whenText = ({ start, finish }: Task, language: Language) =>
  [start, finish].flatMap((end) => (end ? dayText(end, language) : [])).join(' – ');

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

const UNKNOWN: Server.Person = {
  id: '',
  firstName: '',
  lastName: '',
  email: '',
  accountId: '',
  avatarUrl: null,
};

export const buzzAnswer = (reader: Reader, buzz: Buzz): Server.Buzz => ({
  ...buzz,
  fromUser: person(reader.state, buzz.fromUser),
  task: buzz.task && taskAnswer(reader, buzz.task),
  buzzChildren: buzz.buzzChildren.map((child) => ({
    ...child,
    fromUser: person(reader.state, child.fromUser) ?? { ...UNKNOWN, id: child.fromUser },
  })),
});
