import type { TaskAction } from '@/data/model';
import type { ComputedTimelog } from '@/data/rules/timelogs';
import type { Assignee } from './assignees';

export type Row = { key: string; member: Assignee } & (
  | { type: 'MEMBER' | 'ACTION_ADD' | 'TIMELOG_ADD' }
  | { type: 'ACTION'; action: TaskAction }
  | { type: 'TIMELOG'; timelog: ComputedTimelog }
);

function getActionRows(member: Assignee, editable: boolean): Row[] {
  const rows = member.actions.map((action): Row => ({ key: action.id, type: 'ACTION', member, action }));
  return editable ? [{ key: `add-action-${member.id}`, type: 'ACTION_ADD', member }, ...rows] : rows;
}

/** A reader adds periods to their own time only. */
function getTimelogRows(member: Assignee, editable: boolean): Row[] {
  const { id, shownTimelogs, isUser } = member;
  const rows = shownTimelogs.map((timelog): Row => {
    const period = timelog.periodType ? `${timelog.periodType}-${timelog.periodDate}` : 'global-timelog';
    return { key: `${period}-${id}`, type: 'TIMELOG', member, timelog };
  });
  if (editable || isUser) rows.splice(1, 0, { key: `add-timelog-${id}`, type: 'TIMELOG_ADD', member });
  return rows;
}

/** All sections as one list: each member, followed by what their section is open on. */
export const getRows = (assignees: readonly Assignee[], editable: boolean) =>
  assignees.flatMap((member): Row[] => [
    { key: member.id, type: 'MEMBER', member },
    ...(member.display === 'actions' ? getActionRows(member, editable) : []),
    ...(member.display === 'timelogs' ? getTimelogRows(member, editable) : []),
  ]);
