import { selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import { getUserMemberIdIfExisting } from '@/data/manager/userMemberId';
import type { Member } from '@/data/model/members';
import { GLOBAL_MEMBER_FILTERS, type Project } from '@/data/model/projects';
import type { Id } from '@/data/model/server';
import type { Tasklist } from '@/data/model/tasklists';
import type { Task } from '@/data/model/tasks';
import { getComputedTaskMemberTimelogs } from '@/data/rules/timelogs';
import { reduceTimelogsToTaskTimelogs } from '@/data/rules/totals';
import { timeUnitsKeys } from '@/data/time';
import { getTagsIds, type KnownMember } from '../accounts/accountMembers';
import { getProjectWorkHours } from '../tasks/gantt';
import { getPlacedTimelogs } from '../tasks/taskDetail';
import { readRelatedEntities } from '../tasks/tasks';
import { getProjectMembers } from './projectMembers';
import { getProjectDef } from './projects';

interface MemberFilters {
  /** Members without a user, or one of `GLOBAL_MEMBER_FILTERS`. */
  memberFilters?: readonly string[];
  memberUserFilters?: readonly Id[];
  /** Tags. */
  groupFilters?: readonly Id[];
}

function passes(member: KnownMember, filters: MemberFilters) {
  const { memberFilters = [], memberUserFilters = [], groupFilters = [] } = filters;
  if (memberFilters.length + memberUserFilters.length + groupFilters.length === 0) return true;
  if (memberFilters.includes(GLOBAL_MEMBER_FILTERS.WITH_MEMBER)) return true;
  if (memberFilters.includes(GLOBAL_MEMBER_FILTERS.WITHOUT_MEMBER)) return false;
  const { id, relatedUser } = member;
  const isNamed = relatedUser ? memberUserFilters.includes(relatedUser.id) : memberFilters.includes(id);
  return isNamed || getTagsIds(member).some((tag) => groupFilters.includes(tag));
}

const getTasklists = ({ collections }: Store, project: Project) =>
  collections.get('tasklists').getEntities(project.tasklistsIds);

const getTasks = ({ collections }: Store, { tasksIds = [], completedTasksIds = [] }: Tasklist) =>
  collections.get('tasks').getEntities([...tasksIds, ...completedTasksIds]);

/** The time that people have on a task. */
function readTime(store: Store, task: Task) {
  const placed = getPlacedTimelogs(store, task);
  const of = (member: Member) =>
    placed.filter(({ memberId }) => memberId === getUserMemberIdIfExisting(member));
  const inTaskUnit = {
    toUnit: task.timeUnit ?? task.unit ?? timeUnitsKeys.days,
    workHours: getProjectWorkHours(store, task.project),
  };
  return {
    getEntries: (member: Member) => getComputedTaskMemberTimelogs(of(member)),
    sumUp: (members: readonly Member[]) =>
      reduceTimelogsToTaskTimelogs(
        members
          .flatMap((member) => getComputedTaskMemberTimelogs(of(member), inTaskUnit))
          .filter(({ periodType }) => !periodType),
      ),
  };
}

/** The members of a project, each with the project as far as it is theirs. */
function splitByMember(store: Store, project: Project) {
  const relatedTo = readRelatedEntities(store);
  const tasks = getTasklists(store, project)
    .flatMap((tasklist) => getTasks(store, tasklist))
    .map((task) => ({ task, ...relatedTo(task), time: readTime(store, task) }));
  return getProjectMembers(store, project).map(({ member }) => ({
    member,
    project: {
      ...getProjectDef(store, project)!,
      tasks: tasks
        .filter(({ assignedMembers }) => assignedMembers.some(({ id }) => id === member.id))
        .map(({ task, labels, time }) => ({
          ...task,
          labels,
          assignedMembers: [member],
          timelog: time.sumUp([member]),
          timelogs: time.getEntries(member),
        })),
    },
  }));
}
type Share = ReturnType<typeof splitByMember>[number];

/** Who has how much time: members, their projects, their tasks there. */
export const getProjectWhoTimelogs = selector(
  ({ store, param }: { store: Store; param: MemberFilters & { projectIds: readonly Id[] } }) => {
    const entries = new Map<Id, Share['member'] & { projects: Share['project'][] }>();
    const projects = store.collections.get('projects').getEntities(param.projectIds);
    for (const { member, project } of projects.flatMap((one) => splitByMember(store, one))) {
      if (!entries.has(member.id)) entries.set(member.id, { ...member, projects: [] });
      entries.get(member.id)!.projects.push(project);
    }
    return { formattedAssignedMembers: [...entries.values()].filter((member) => passes(member, param)) };
  },
);

function splitByTasklist(store: Store, project: Project, filters: MemberFilters) {
  const relatedTo = readRelatedEntities(store);
  const withTime = (task: Task) => {
    const { assignedMembers, labels } = relatedTo(task);
    const kept = assignedMembers.filter((member) => passes(member, filters));
    const time = readTime(store, task);
    return {
      ...task,
      labels,
      assignedMembers: kept.map((member) => ({ ...member, timelogs: time.getEntries(member) })),
      timelog: time.sumUp(kept),
    };
  };
  const tasklists = getTasklists(store, project).map((tasklist) => ({
    ...tasklist,
    tasks: getTasks(store, tasklist).map(withTime),
  }));
  return { ...project, tasklists, tasks: tasklists.flatMap(({ tasks }) => tasks) };
}

/** Where the time goes: projects, their lists and tasks, the members on each. */
export const getProjectWhenTimelogs = selector(
  ({
    store,
    param,
  }: {
    store: Store;
    param: MemberFilters & { projectId?: Id; projectIds?: readonly Id[] };
  }) => {
    const { projectId, projectIds } = param;
    const projects = store.collections
      .get('projects')
      .getEntities(projectId ? [projectId] : projectIds)
      .map((project) => splitByTasklist(store, project, param));
    return projectId ? { project: projects[0] } : { projects };
  },
);
