import { useState } from 'react';
import type { Member, TaskAction } from '@/data/model';
import type { Id, Level } from '@/data/model/server';
import { getCurrentAccount } from '@/data/store/accounts/currentAccount.records';
import { getTaskProject } from '@/data/store/projects/projects.records';
import { assignAction } from '@/data/store/tasks/actions.records';
import { t } from '@/i18n';
import { useModifiers, useSelectors } from '@/shell/requests';
import { MemberPermissionModal } from '@/ui/members/MemberPermissionModal';
import { type MemberOption, toMemberOption } from '@/ui/members/memberOptions';
import { ConfirmModal } from '@/ui/modals/ConfirmModal';
import { SelectModal } from '@/ui/select/SelectModal';
import { useTaskFrame } from '../openTask';
import { getAvailableMembers } from './availableMembers';

type Step = 'member' | 'confirmation' | 'permission';

/** Puts somebody in charge of an action. One who is new to the project takes a question and a permission. */
export const useMemberChoice = () => {
  const { ofTask } = useTaskFrame();
  const { project, projectMembers, accountMembers } = useSelectors([
    getTaskProject(ofTask.projectId),
    getCurrentAccount(),
  ]);
  const { run } = useModifiers([assignAction]);
  const [action, setAction] = useState<TaskAction>();
  const [newcomer, setNewcomer] = useState<Member>();
  const [shown, setShown] = useState<Step>();
  const [next, setNext] = useState<Step>();

  const open = (chosen: TaskAction) => {
    setAction(chosen);
    setShown('member');
  };
  const close = () => setShown(undefined);
  const goOn = () => {
    if (next) setShown(next);
    setNext(undefined);
  };
  if (!action) return { open, windows: null };

  const assign = (memberId: Id, permission?: Level) =>
    run('assignAction', { ...ofTask, actionId: action.id, memberId, permission });
  const choose = ({ value, member }: MemberOption) => {
    if (project?.members?.some(({ memberId }) => memberId === value)) return assign(value);
    setNewcomer(member);
    setNext('confirmation');
  };
  const confirm = () => {
    setNext('permission');
    close();
  };

  const ofProject = projectMembers.map(({ member }) => member);
  const windows = (
    <>
      <SelectModal
        label={t('taskMemberAction.menu.selectMemberTitle')}
        options={getAvailableMembers(project?.profileType, ofProject, accountMembers).map(toMemberOption)}
        value={action.memberId}
        selectModalVisible={shown === 'member'}
        setSelectModalVisible={close}
        onOptionSelect={choose}
        onClosed={goOn}
      />
      <ConfirmModal
        confirmLabel={t('taskDetailModal.whoTab.notAlreadyInProjectMemberLabel')}
        isVisible={shown === 'confirmation'}
        setModalVisible={close}
        callbackAction={confirm}
        onClosed={goOn}
      />
      {newcomer && (
        <MemberPermissionModal
          currentMember={{ id: newcomer.id, relatedUser: newcomer.relatedUser }}
          memberPermissionModalIsVisible={shown === 'permission'}
          setModalVisible={close}
          handleUpdateMember={({ memberId, newPermissionId }) =>
            memberId && assign(memberId, newPermissionId)
          }
        />
      )}
    </>
  );
  return { open, windows };
};
