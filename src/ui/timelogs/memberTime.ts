import { getUserMemberIdIfExisting } from '@/data/manager/userMemberId';
import type { Project, Task } from '@/data/model';
import type { TaskMember } from '@/data/store/tasks/taskDetail';
import type { RowTimelog } from './timelogFields';

/** One timelog of somebody on a task, with what decides about it. */
export interface MemberTime {
  project: Pick<Project, 'id' | 'isPro' | 'calendar' | 'profileType'>;
  task: Task;
  member: TaskMember;
  timelog: RowTimelog;
}

/** What every change of somebody's time names. */
export const ownerOf = ({ project, task, member }: Omit<MemberTime, 'timelog'>) => ({
  projectId: project.id,
  taskId: task.id,
  memberId: getUserMemberIdIfExisting(member),
});
