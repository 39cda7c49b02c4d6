import type { Label, Task } from '@/data/model';
import type { Section, TaskTimeslot } from '@/data/model/server';
import { getDateObjFromDateString, type MaybeTimeslot } from '@/data/time';
import { t } from '@/i18n';
import { LABEL_COLORS } from '../theme';
import type { TaskRowProps } from './taskRowProps';

const MOST_LABELS = 6;

const lastModified = (timeslot: MaybeTimeslot) => (timeslot as Partial<TaskTimeslot> | null)?.lastModified;

const isLater = (change: string | null | undefined, seen: string | null | undefined) => {
  if (!change || change === seen) return false;
  const [changedAt, seenAt] = [change, seen].map((text) => getDateObjFromDateString(text, true));
  return !!changedAt && (!seenAt || changedAt > seenAt);
};

const changes: Record<Section, (task: Task) => (string | null | undefined)[]> = {
  completion: (task) => [task.lastModifiedCompletion],
  actions: (task) => [task.lastModifiedActions],
  timelogs: (task) => [task.lastModifiedTimelog],
  attachments: (task) => [task.lastModifiedAttachments],
  comments: (task) => [task.lastModifiedComments],
  timeslots: ({ gantt }) => [lastModified(gantt?.start), lastModified(gantt?.finish)],
};

/** Whether a part of a task has changed since the user last looked at it. */
export const hasNews = (task: Task, section: Section) =>
  changes[section](task).some((change) => isLater(change, task.lastSeen?.[section]));

export const hasTimelogs = ({ timelog }: Task) =>
  [timelog?.plan, timelog?.estimated, timelog?.achieved, timelog?.remaining].some((amount) => amount != null);

interface Place {
  isDashboard?: boolean;
}

/** Whether a task holds something that its row tells of. Dashboards leave out what is only talk. */
export const hasPictos = (task: Task, { isDashboard = false }: Place = {}) =>
  hasTimelogs(task) ||
  task.completion > 0 ||
  task.actionCount > 0 ||
  task.isConfidential ||
  (!isDashboard &&
    (task.assignedMembersIds?.length > 0 || task.commentCount > 0 || task.attachmentCount > 0));

const place = ({ color }: Label) => LABEL_COLORS.indexOf(color);

/** The colours on the edge of a task's row. Those that are no label colours come first. */
export const getStripe = (labels: readonly Label[]) =>
  [...labels]
    .sort((one, other) => place(one) - place(other))
    .slice(0, MOST_LABELS)
    .map(({ id, color }) => ({ id, color: `#${color}` }));

/** Who gets a badge of their own; the others share the last one. */
export const foldMembers = <Member>(members: readonly Member[], badgesNumber: number) => {
  const shown = members.length > badgesNumber ? badgesNumber - 1 : members.length;
  return { single: members.slice(0, shown), folded: members.slice(shown) };
};

/** A colour without a name goes by its place among the labels of the task's window. */
const nameLabel = (label: Label) =>
  label.name || t('accessibility.unnamedLabel', { number: place(label) + 1 });

/** The texts of a row and what its signs say, for those who can't see them. */
export const describeRow = (
  task: Task & { labels: readonly Label[] },
  { item, displayTaskNumber }: Pick<TaskRowProps, 'item' | 'displayTaskNumber'> = {},
) =>
  [
    displayTaskNumber && task.number !== null ? `${task.name} #${task.number}` : task.name,
    item?.projectName,
    task.labels.length > 0 &&
      t('accessibility.labelsLabel', { names: task.labels.map(nameLabel).join(', ') }),
    task.isConfidential && t('accessibility.confidentialLabel'),
    task.commentCount > 0 && t('accessibility.commentsLabel'),
    task.attachmentCount > 0 && t('accessibility.attachmentsLabel'),
    showsNews(task) && t('accessibility.newsLabel'),
  ]
    .filter(Boolean)
    .join(', ');

/** What the signs for actions and time say. */
export const describeWork = (task: Task) =>
  [
    task.actionCount > 0 && t('accessibility.actionsLabel'),
    hasTimelogs(task) && t('accessibility.timelogsLabel'),
  ]
    .filter(Boolean)
    .join(', ');

const showsNews = (task: Task) => {
  const isShown: Record<Section, boolean> = {
    completion: task.completion > 0,
    actions: task.actionCount > 0,
    timelogs: hasTimelogs(task),
    attachments: task.attachmentCount > 0,
    comments: task.commentCount > 0,
    timeslots: true,
  };
  return (Object.keys(isShown) as Section[]).some((section) => isShown[section] && hasNews(task, section));
};
