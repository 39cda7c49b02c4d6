import type { Store } from '@/data/manager/storeTypes';
import { getUserMemberIdIfExisting } from '@/data/manager/userMemberId';
import type { EntityWrite, Member, Project } from '@/data/model';
import type { Id, Level, PermissionGroup } from '@/data/model/server';
import { asAccountMembers, getAccountMembers, type KnownMember } from '../accounts/accountMembers';
import { getUserAccountId, getUserAccountMember, getUserId } from '../accounts/currentUser';
import { setMember } from '../accounts/members';
import { derived } from '../derived';
import { deleteAssignedMembers } from '../tasks/members';

export interface ProjectMember {
  member: KnownMember;
  /** Missing for somebody who has left the project but not its tasks. */
  permissionId?: Level;
}

/** In a project of another account the user is known by the user id alone. */
function getUserLevel(store: Store, account: Id | undefined, groups: readonly PermissionGroup[]) {
  const userId = getUserId(store);
  const ownId = getUserAccountMember(store)?.id;
  const isUser =
    account === getUserAccountId(store)
      ? ({ id }: { id: Id }) => id === ownId
      : ({ relatedUser }: { relatedUser: { id: Id } | null }) => relatedUser?.id === userId;
  return groups.find(({ members }) => members?.some(isUser))?.profileType;
}

/** Stores the members that come with a project. Gives what the project keeps of them. */
export function setPermissionGroups(
  store: Store,
  account: Id | undefined,
  groups: readonly PermissionGroup[],
): Pick<Project, 'profileType' | 'members' | 'permissionsIds'> {
  const accountMembers = new Map(
    getAccountMembers(store).map((member) => [member.relatedUser?.userMember, member]),
  );
  for (const member of groups.flatMap(({ members = [] }) => members)) {
    const accountMember = accountMembers.get(member.id);
    setMember(store, { ...member, ...(accountMember && { tags: accountMember.tags ?? [] }) });
  }
  store.collections
    .get('permissions')
    .setEntities(groups.map(({ profileType, name }) => ({ id: profileType, name })));
  const profileType = getUserLevel(store, account, groups);
  return {
    ...(profileType !== undefined && { profileType }),
    members: groups.flatMap((group) =>
      (group.members ?? []).map(({ id }) => ({ memberId: id, permissionId: group.profileType })),
    ),
    permissionsIds: groups.map((group) => group.profileType),
  };
}

/** Stores members of a stored project with their levels there; those who are new to it come last. */
export function updateProjectMembers(
  store: Store,
  projectId: Id,
  members: readonly (EntityWrite<'members'> & Pick<Member, 'relatedUser'> & { profileType: Level })[],
) {
  const projects = store.collections.get('projects');
  const project = projects.getEntity(projectId);
  if (!project) return;
  const levels = new Map(project.members?.map(({ memberId, permissionId }) => [memberId, permissionId]));
  for (const member of members) levels.set(getUserMemberIdIfExisting(member), member.profileType);
  const user = members.findLast(({ relatedUser }) => relatedUser && relatedUser.id === getUserId(store));
  projects.setEntity({
    id: projectId,
    members: [...levels].map(([memberId, permissionId]) => ({ memberId, permissionId })),
    ...(user && { profileType: user.profileType }),
  });
  for (const member of members) setMember(store, member);
}

/** Takes people out of a project, its buzz settings and its tasks. */
export function deleteProjectMembers(store: Store, projectId: Id, memberIds: readonly Id[]) {
  const { collections } = store;
  const project = collections.get('projects').getEntity(projectId);
  if (!project) return;
  const { members, buzzSettings = [], ganttTasksIds = [] } = project;
  const isGone = (id: Id | undefined) => {
    const member = collections.get('members').getEntity(id);
    return !!member && memberIds.includes(getUserMemberIdIfExisting(member));
  };
  if (members) {
    collections.get('projects').setEntity({
      id: projectId,
      members: members.filter(({ memberId }) => !memberIds.includes(memberId)),
      buzzSettings: buzzSettings.filter(({ member }) => !isGone(member)),
    });
  }
  for (const taskId of ganttTasksIds) deleteAssignedMembers(store, taskId, memberIds);
}

const withLevel = derived(
  (member: KnownMember, { permissionId }: Pick<ProjectMember, 'permissionId'>): ProjectMember => ({
    member,
    permissionId,
  }),
);
const withSettings = derived(
  (member: KnownMember, settings: { permissionId: Level; assignedByDefault?: boolean }): ProjectMember => ({
    member: { ...member, assignedByDefault: settings.assignedByDefault },
    permissionId: settings.permissionId,
  }),
);

export function getProjectMembers(store: Store, project: Project | null | undefined): ProjectMember[] {
  const members = store.collections.get('members');
  const asAccountMember = asAccountMembers(store);
  return (project?.members ?? []).flatMap(({ memberId, permissionId }) => {
    const member = members.getEntity(memberId);
    if (!member) return [];
    const { assignedByDefault } = member;
    return withSettings(asAccountMember(member), { permissionId, assignedByDefault });
  });
}

/** Whoever is assigned to an open task or one of the Gantt; while no task is loaded, whom the service names. */
function getAssignedMembersIds({ collections }: Store, project: Project) {
  const tasksIds = collections
    .get('tasklists')
    .getEntities(project.tasklistsIds)
    .flatMap((tasklist) => tasklist.tasksIds ?? []);
  const tasks = collections
    .get('tasks')
    .getEntities([...new Set([...tasksIds, ...(project.ganttTasksIds ?? [])])]);
  if (tasks.length === 0) return project.assignedMembers ?? [];
  return [...new Set(tasks.flatMap((task) => task.assignedMembersIds ?? []))];
}

export function getProjectAssignedMembers(
  store: Store,
  project: Project | null | undefined,
): ProjectMember[] {
  if (!project?.members) return [];
  const levels = new Map(project.members.map(({ memberId, permissionId }) => [memberId, permissionId]));
  return store.collections
    .get('members')
    .getEntities(getAssignedMembersIds(store, project))
    .map(asAccountMembers(store))
    .map((member) => withLevel(member, { permissionId: levels.get(getUserMemberIdIfExisting(member)) }));
}
