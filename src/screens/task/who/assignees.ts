import { selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import { getUserMemberIdIfExisting } from '@/data/manager/userMemberId';
import type { TaskAction, Timelog } from '@/data/model';
import type { Id, Level } from '@/data/model/server';
import { groupByMember } from '@/data/rules/groupByMember';
import { type ComputedTimelog, getComputedTaskMemberTimelogs } from '@/data/rules/timelogs';
import { asAccountMembers, type KnownMember } from '@/data/store/accounts/accountMembers';
import { derived } from '@/data/store/derived';
import { byName } from '@/i18n/alphabet';
import type { PeriodGrouping } from './periods';

/** What a member's section is open on. */
export type Display = 'actions' | 'timelogs';

interface Work {
  /** None for somebody who is not in the project. */
  level: Level | undefined;
  actions: TaskAction[];
  timelogs: Timelog[];
}

/** Somebody on the task, with their work there. */
export interface Assignee extends KnownMember, Work {
  display: Display | undefined;
  /** While the section shows them: the timelog over the whole task, then the periods from the earliest on. */
  shownTimelogs: ComputedTimelog[];
}

const asAssignee = derived(
  (member: KnownMember, { groupBy, ...work }: Work & Pick<Assignee, 'display'> & Grouping): Assignee => ({
    ...member,
    ...work,
    shownTimelogs: groupBy ? getComputedTaskMemberTimelogs(work.timelogs, { groupBy }).reverse() : [],
  }),
);

interface Grouping {
  groupBy?: PeriodGrouping;
}

interface Sections extends Required<Grouping> {
  taskId: Id;
  /** By the id that requests name. */
  displays: Record<Id, Display | undefined>;
}

/** The members of a task in the order of their names. */
export const getAssignees = selector(({ store, param }: { store: Store; param: Sections }) => {
  const { collections } = store;
  const task = collections.get('tasks').getEntity(param.taskId);
  const ofProject = collections.get('projects').getEntity(task?.project)?.members;
  const actions = collections.get('taskActions').getEntities(task?.actionsIds);
  const timelogs = groupByMember(collections.get('taskTimelogs').getEntities(task?.timelogsIds));
  const members = collections.get('members').getEntities(task?.assignedMembersIds);
  return {
    assignees: members
      .map(asAccountMembers(store))
      .sort(byName)
      .map((member) => {
        const id = getUserMemberIdIfExisting(member);
        const display = param.displays[id];
        return asAssignee(member, {
          level: ofProject?.find(({ memberId }) => memberId === id)?.permissionId,
          actions: actions.filter(({ memberId }) => memberId === id),
          timelogs: timelogs.find(([first]) => first?.memberId === id) ?? [],
          display,
          groupBy: display === 'timelogs' ? param.groupBy : undefined,
        });
      }),
  };
});

/** The member whom an address names, by either of their ids. The user's own section stays closed. */
export const getNamedMember = selector(({ store, param }: { store: Store; param: { memberId?: Id } }) => {
  const stored = store.collections.get('members').getEntity(param.memberId);
  const member = stored && asAccountMembers(store)(stored);
  if (!member) return { namedId: param.memberId };
  return { namedId: member.isUser ? undefined : getUserMemberIdIfExisting(member) };
});
