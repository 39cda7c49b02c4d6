import type { Label, Task } from '@/data/model';
import { LABEL_COLORS } from '@/data/model/projectColors';
import type { Section, TaskTimeslot } from '@/data/model/server';
import { getDateObjFromDateString, type MaybeTimeslot } from '@/data/time';
import { type DisplayTaskDate, displayTaskDateOptions } from '../../filters';

const MOST_LABELS = 6;

const lastModified = (timeslot: MaybeTimeslot) => (timeslot as Partial<TaskTimeslot> | null)?.lastModified;

const isLater = (change: string | null | undefined, seen: string | null | undefined) => {
  if (!change || change === seen) return false;
  const [changedAt, seenAt] = [change, seen].map((text) => getDateObjFromDateString(text, true));
  return !!changedAt && (!seenAt || changedAt > seenAt);
};

/** Which parts of a task have changed since the user last looked at them. */
export const getNews = (task: Task): Record<Section, boolean> => {
  const { lastSeen = {}, gantt } = task;
  return {
    completion: isLater(task.lastModifiedCompletion, lastSeen.completion),
    actions: isLater(task.lastModifiedActions, lastSeen.actions),
    timelogs: isLater(task.lastModifiedTimelog, lastSeen.timelogs),
    attachments: isLater(task.lastModifiedAttachments, lastSeen.attachments),
    comments: isLater(task.lastModifiedComments, lastSeen.comments),
    timeslots: [gantt?.start, gantt?.finish].some((slot) => isLater(lastModified(slot), lastSeen.timeslots)),
  };
};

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

export const hasDateInfo = ({ gantt, length }: Task, displayTaskDate: DisplayTaskDate | undefined) => {
  if (displayTaskDate === displayTaskDateOptions.START_DATE) return !!gantt?.start;
  if (displayTaskDate === displayTaskDateOptions.END_DATE) return !!gantt?.finish;
  return displayTaskDate === displayTaskDateOptions.DURATION && !!length;
};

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
