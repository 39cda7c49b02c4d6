import { getUserMemberIdIfExisting } from '@/data/manager/userMemberId';
import type { Project, Task, Timelog } from '@/data/model';
import type { KnownMember } from '@/data/store/accounts/accountMembers';
import type { RowTimelog } from './timelogFields';

/** One timelog of somebody on a task, with what decides about it. */
export interface MemberTime {
  project: Pick<Project, 'id' | 'isPro' | 'calendar' | 'profileType'>;
  task: Task;
  member: KnownMember & { timelogs: readonly Timelog[] };
  timelog: RowTimelog;
}

/** What every change of somebody's time names. */
export const ownerOf = ({ project, task, member }: Omit<MemberTime, 'timelog'>) => ({
  projectId: project.id,
  taskId: task.id,
  memberId: getUserMemberIdIfExisting(member),
});
