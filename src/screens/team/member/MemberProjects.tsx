import { useState } from 'react';
import { getUserMemberIdIfExisting } from '@/data/manager/userMemberId';
import type { Member } from '@/data/model';
import type { Id } from '@/data/model/server';
import { getMemberProjects } from '@/data/store/accounts/currentAccount.records';
import { createProjectMember } from '@/data/store/projects/projectMembers.records';
import { t } from '@/i18n';
import { useApiData, useSelectors } from '@/shell/requests';
import { IconButton } from '@/ui/buttons/IconButton';
import { MemberPermissionModal } from '@/ui/members/MemberPermissionModal';
import { Note } from '../Note';
import { AvailableProjectsModal } from './AvailableProjectsModal';
import { MemberProjectItem } from './MemberProjectItem';

const AddProjectButton = ({ member }: { member: Member }) => {
  const { run, modifying, isConnected } = useApiData({ modifiers: [createProjectMember] });
  const [asked, setAsked] = useState<'project' | 'permission'>();
  const [projectId, setProjectId] = useState<Id>();
  const close = () => setAsked(undefined);

  return (
    <>
      <IconButton
        iconDef="add"
        size="S"
        label={t('memberDetailModal.addProjectBtnLabel')}
        disabled={!isConnected || modifying.createProjectMember}
        onPress={() => {
          setProjectId(undefined);
          setAsked('project');
        }}
      />
      <AvailableProjectsModal
        currentMemberId={getUserMemberIdIfExisting(member)}
        isVisible={asked === 'project'}
        onChoose={(id) => {
          setProjectId((chosen) => chosen ?? id);
          close();
        }}
        onClose={close}
        onClosed={() => projectId && setAsked('permission')}
      />
      <MemberPermissionModal
        memberPermissionModalIsVisible={asked === 'permission'}
        setModalVisible={close}
        currentMember={{ ...member, profileType: null }}
        handleUpdateMember={({ memberId, newPermissionId: permission }) =>
          projectId && run('createProjectMember', { projectId, memberId, permission })
        }
      />
    </>
  );
};

/** The projects that the user and the member have in common. */
export const MemberProjects = ({ member }: { member: Member }) => {
  const { memberProjects } = useSelectors([getMemberProjects(getUserMemberIdIfExisting(member))]);
  return (
    <>
      <AddProjectButton member={member} />
      {memberProjects.length === 0 && <Note>{t('memberDetailModal.noProjectLabel')}</Note>}
      {memberProjects.map(({ id }) => (
        <MemberProjectItem key={id} projectId={id} member={member} />
      ))}
    </>
  );
};
