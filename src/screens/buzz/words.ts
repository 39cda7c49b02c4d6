import type { Buzz } from '@/data/model';
import type { Person } from '@/data/model/server';
import { type TextKey, t } from '@/i18n';

export interface Line {
  text: string;
  /** A `name` tells where something happened, a `note` is what somebody wrote. Without a look it is a sentence. */
  look?: 'name' | 'note' | 'withLinks';
}

export type Words = (buzz: Buzz) => string;
export type Lines = (buzz: Buzz) => Line[];

export const nameOf = (person: Person | null) =>
  `${person?.firstName ?? ''} ${person?.lastName ?? ''}`.trim();

export const sender: Words = ({ fromUser }) => nameOf(fromUser);
export const title: Words = (buzz) => buzz.title ?? '';
export const description: Words = (buzz) => buzz.description ?? '';
export const projectAndTask: Words = ({ project, task }) => `${project?.name ?? ''} - ${task?.name ?? ''}`;

const placeholdersOf = (buzz: Buzz) => ({
  authorName: sender(buzz),
  memberName: sender(buzz),
  userName: sender(buzz),
  projectName: buzz.project?.name ?? '',
  tasklistName: buzz.tasklist?.name ?? '',
  taskName: buzz.task?.name ?? '',
  completion: buzz.task?.completion ?? 0,
  fileName: buzz.attachments?.[0]?.filename ?? '',
  errorEmail: buzz.errorEmail ?? '',
});

/** A text that is filled in from the buzz. Some name the task in a way of their own. */
export const says =
  (key: TextKey, taskName?: Words): Words =>
  (buzz) =>
    t(key, { ...placeholdersOf(buzz), ...(taskName && { taskName: taskName(buzz) }) });

/** Empty words take no line. */
export const line =
  (words: Words, look?: Line['look']): Lines =>
  (buzz) => {
    const text = words(buzz);
    return text ? [{ text, look }] : [];
  };

export const nameLine = (place: 'project' | 'tasklist' | 'task', key: TextKey) =>
  line((buzz) => (buzz[place]?.name ? says(key)(buzz) : ''), 'name');

export const lines =
  (...parts: Lines[]): Lines =>
  (buzz) =>
    parts.flatMap((part) => part(buzz));
