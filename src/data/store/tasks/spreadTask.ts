import type { Task, TaskPayload, Timelog } from '@/data/model';
import { idOf, isEmbedded } from '@/data/model/idOf';
import type { Id } from '@/data/model/server';
import { computeTimelog } from '@/data/rules/timelogs';
import { idsOf } from '../idLists';
import { share } from '../share';

const isGiven = <Kind>(value: Kind | null | undefined): value is Kind => value != null;

const SHARED_IN_TIMELOG = ['memberId', 'taskId', 'periodDate', 'subscriptionCustomValues'] as const;
const SHARED_IN_TASK = [
  'id',
  'project',
  'assignedMembersIds',
  'labelsIds',
  'memberPricings',
  'membersTimelogUnitOnTask',
  'maxStart',
  'minFinish',
  'lastSeen',
] as const;

function spreadMembers(members: NonNullable<TaskPayload['assignedMembers']>) {
  const records = members.filter(isEmbedded);
  return {
    assignedMembersIds: members.map(idOf),
    memberPricings: records.flatMap(({ id, pricing }) => (pricing ? [{ memberId: id, ...pricing }] : [])),
    membersTimelogUnitOnTask: records.flatMap(({ id, unit }) => (unit ? [{ memberId: id, unit }] : [])),
  };
}

/** The timelogs that come with a task's members. */
export const getMembersTimelogs = ({ assignedMembers }: Partial<TaskPayload>) =>
  (assignedMembers ?? [])
    .filter(isEmbedded)
    .flatMap(({ id, timelogs }) =>
      (timelogs ?? []).map((timelog) => ({ ...timelog, memberId: timelog.memberId ?? id })),
    );

/** The timelogs that come with a task, as they come. */
export function getToldTimelogs(task: TaskPayload) {
  const { firstTimelog, lastTimelog, globalTimelogs } = task;
  const ends = firstTimelog && lastTimelog ? [firstTimelog, lastTimelog] : [];
  return [...getMembersTimelogs(task), ...ends, ...(globalTimelogs ?? [])] as Timelog[];
}

export const spreadTimelog = (timelog: Timelog) => share<Timelog>(computeTimelog(timelog), SHARED_IN_TIMELOG);

/** Members who come with their timelogs speak for all of the task; single timelogs join the known ones. */
const tellsAllTimelogs = ({ assignedMembers }: TaskPayload) =>
  assignedMembers?.length === 0 || assignedMembers?.some((member) => isEmbedded(member) && member.timelogs);

/** A task of the service as the store keeps it, and what goes into other collections. */
export function spreadTask(payload: TaskPayload, timelogs: readonly Timelog[], isNew: boolean) {
  const { assignedMembers, comments, actions, defaultAttachment, attachments } = payload;
  const { labels, customValues, meeting } = payload;
  const task: TaskPayload & Partial<Task> = {
    ...payload,
    ...(assignedMembers && spreadMembers(assignedMembers)),
    ...(comments && { commentsIds: comments.map(idOf), commentCount: comments.length }),
    ...(actions && spreadActions(actions)),
    ...(defaultAttachment && { attachmentsIds: [defaultAttachment.id] }),
    ...(attachments && { attachmentsIds: attachments.map(idOf), attachmentCount: attachments.length }),
    ...(labels && { labelsIds: labels.map(idOf) }),
    ...(customValues && { subscriptionCustomValues: customValues }),
    ...(meeting !== undefined && { meetingId: meeting?.id ?? null }),
    ...((isNew || tellsAllTimelogs(payload)) && { timelogsIds: [...new Set(idsOf(timelogs))] }),
  };
  return {
    task: share(task, SHARED_IN_TASK),
    comments: comments ?? [],
    actions: actions ?? [],
    attachments: [defaultAttachment, ...(attachments ?? [])].filter(isGiven),
    labels: (labels ?? []).filter(isEmbedded),
    meetings: meeting?.id ? [meeting] : [],
    timelogs,
  };
}

export function spreadActions(actions: readonly { id: Id; done: boolean }[]) {
  const done = actions.filter((action) => action.done);
  return {
    actionsIds: actions.map(idOf),
    actionsDoneIds: done.map(idOf),
    actionCount: actions.length,
    actionDoneCount: done.length,
  };
}
