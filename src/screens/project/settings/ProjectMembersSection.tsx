import { useState } from 'react';
import { getUserMemberIdIfExisting } from '@/data/manager/userMemberId';
import { permissionLevel } from '@/data/model/permissions';
import type { Id, Level } from '@/data/model/server';
import { getCurrentAccount } from '@/data/store/accounts/currentAccount.records';
import { getMemberships } from '@/data/store/accounts/memberships.records';
import { fetchCurrentProjectMembers } from '@/data/store/projects/currentProject.records';
import { leaveProject, modifyProjectMember } from '@/data/store/projects/projectMembers.records';
import { getTaskProject } from '@/data/store/projects/projects.records';
import { byName } from '@/i18n/alphabet';
import { useApiData, useModifiers } from '@/shell/requests';
import { MemberPermissionModal } from '@/ui/members/MemberPermissionModal';
import { SwitchableCombobox } from '@/ui/members/SwitchableCombobox';
import { MemberEmailModal } from './MemberEmailModal';
import type { ListedMember } from './memberRights';
import { ProjectMemberRow } from './ProjectMemberRow';
import { isAdministrator, type SectionProps } from './settingsProject';
import { useInvitations } from './useInvitations';

/** Who works on the project, and what they may do there. */
export const ProjectMembersSection = ({ project }: SectionProps) => {
  // The project has brought its members: this only brings them up to date.
  const { data, isConnected } = useApiData({
    selectors: [getTaskProject(project.id), getCurrentAccount(), getMemberships()],
    fetchers: [fetchCurrentProjectMembers(project.id)],
    isInBackground: true,
  });
  const { projectMembers, accountMembers, memberships } = data;
  const { run } = useModifiers([modifyProjectMember, leaveProject]);
  const { invite, inviteAt, isInviting } = useInvitations();
  // Both members stay while their windows close.
  const [selectedMember, setSelectedMember] = useState<ListedMember & { profileType: Level }>();
  const [updatedMember, setUpdatedMember] = useState<ListedMember>();
  const [shown, setShown] = useState<'permission' | 'email'>();
  const close = () => setShown(undefined);

  const choosePermission = (member: ListedMember, profileType: Level) => {
    setSelectedMember({ ...member, profileType });
    setShown('permission');
  };
  const changeLevel = (memberId: Id, { newPermission }: { newPermission: Level }) => {
    const ids = { projectId: project.id, memberId };
    const isLeaving = selectedMember?.isUser && newPermission === permissionLevel.disabled;
    if (isLeaving) run('leaveProject', { ...ids, newPermission });
    else run('modifyProjectMember', { ...ids, newPermission });
  };
  const handleInvite = (member: ListedMember) => {
    if (member.relatedUser || member.email) return invite(member);
    setUpdatedMember(member);
    setShown('email');
  };

  const inProject = new Set(projectMembers.map(({ member }) => getUserMemberIdIfExisting(member)));
  const availableMembers = accountMembers
    .filter((member) => !inProject.has(getUserMemberIdIfExisting(member)))
    .map((member) => ({ member }));
  const sorted = [...projectMembers].sort((one, other) => byName(one.member, other.member));

  return (
    <>
      {isAdministrator(project) && (
        <SwitchableCombobox project={project} availableMembers={availableMembers} disabled={!isConnected} />
      )}
      {sorted.map((entry) => (
        <ProjectMemberRow
          key={entry.member.id}
          {...entry}
          project={project}
          memberships={memberships}
          isInviting={isInviting(entry.member)}
          handleMemberPermissionPress={choosePermission}
          handleInvite={handleInvite}
        />
      ))}
      {selectedMember && (
        <MemberPermissionModal
          memberPermissionModalIsVisible={shown === 'permission'}
          setModalVisible={close}
          currentMember={selectedMember}
          handleUpdateMember={changeLevel}
        />
      )}
      {updatedMember && (
        <MemberEmailModal
          key={updatedMember.id}
          isVisible={shown === 'email'}
          allEmails={accountMembers.flatMap(({ email }) => email?.toLowerCase() ?? [])}
          onConfirm={(email) => inviteAt(updatedMember, email)}
          onClose={close}
        />
      )}
    </>
  );
};
