import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { MEMBER_NAME_LENGTH } from '@/data/model/members';
import type { Id, Level } from '@/data/model/server';
import { getTags } from '@/data/store/accounts/currentAccount.records';
import { createProjectMember } from '@/data/store/projects/projectMembers.records';
import { createAssignedMember } from '@/data/store/tasks/members.records';
import { t } from '@/i18n';
import { byLabel } from '@/i18n/alphabet';
import { useModifiers, useSelectors } from '@/shell/requests';
import { validateEmailRegexp } from '../forms/validation';
import { CustomSelect } from '../select/CustomSelect';
import { CV_UI_COLORS } from '../theme';
import { ToggleSwitch } from '../toggles/ToggleSwitch';
import { AddSmartTagModal } from './AddSmartTagModal';
import { type Assignment, MemberPermissionModal, type Newcomer } from './MemberPermissionModal';
import {
  type AvailableMember,
  hasNameOrEmail,
  type MemberOption,
  memberCreation,
  toMemberOption,
} from './memberOptions';

const { COMPLEMENTARY, WHITE } = CV_UI_COLORS;

const describeNewMember = (text: string) => ({
  isNewMember: true,
  newMemberName: text.slice(0, MEMBER_NAME_LENGTH),
  ...(validateEmailRegexp(text) && { email: text }),
});

const pickerProps = (label: string, disabled: boolean) =>
  ({
    label,
    placeholder: label,
    searchPlaceholder: label,
    searchable: true,
    fieldTextAlign: 'left',
    withToggle: true,
    disabled,
  }) as const;

interface SwitchableComboboxProps {
  project: { id: Id };
  /** With it, those who are chosen are assigned to it, and join its project. */
  task?: { id: Id };
  /** They are assigned to the task without the question for a permission. */
  projectMembers?: readonly { memberId: Id }[];
  availableMembers: readonly AvailableMember[];
  disabled?: boolean;
}

/** Adds a member to a project or a task, or all members of a smart tag. */
export const SwitchableCombobox = ({
  project,
  task,
  projectMembers = [],
  availableMembers,
  disabled = false,
}: SwitchableComboboxProps) => {
  const { tags } = useSelectors([getTags()]);
  const { run } = useModifiers([createProjectMember, createAssignedMember]);
  const [isToggledSmartTag, setIsToggledSmartTag] = useState(false);
  const [selectedMember, setSelectedMember] = useState<Newcomer>();
  const [smartTagPayload, setSmartTagPayload] = useState<readonly AvailableMember[]>([]);
  /** The window that follows a choice opens only when the list has gone. */
  const [next, setNext] = useState<{ window: 'permission' | 'smartTag'; isOpen: boolean }>();
  const openNext = () => setNext((due) => due && { ...due, isOpen: true });
  const closeNext = () => setNext(undefined);
  const shown = next?.isOpen ? next.window : undefined;

  const add = (who: { memberId?: Id; permission?: Level }) => {
    const param = { projectId: project.id, ...who };
    if (task) run('createAssignedMember', { ...param, taskId: task.id });
    else run('createProjectMember', param);
  };
  const assign = ({ memberId, newMemberName = '', createOption, newPermissionId: permission }: Assignment) =>
    add({ permission, ...(createOption ? describeNewMember(newMemberName) : { memberId }) });

  const chooseMember = ({ member, value, createOption }: MemberOption) => {
    const isInProject = !createOption && projectMembers.some(({ memberId }) => memberId === value);
    if (task && isInProject) return add({ memberId: value });
    setSelectedMember(createOption ? { createOption, newMemberName: value } : member);
    setNext({ window: 'permission', isOpen: false });
  };
  const chooseTag = (tagId: Id) => {
    const tagged = availableMembers.filter(({ member }) => member.tags?.some(({ id }) => id === tagId));
    if (tagged.length === 0) return;
    setSmartTagPayload(tagged);
    setNext({ window: 'smartTag', isOpen: false });
  };

  return (
    <View>
      {isToggledSmartTag ? (
        <CustomSelect
          {...pickerProps(t('switchableCombobox.addSmartTagLabel'), disabled)}
          options={tags.map(({ id, name }) => ({ value: id, label: name })).sort(byLabel)}
          onOptionSelect={(option) => option && chooseTag(option.value)}
          onClosed={openNext}
        />
      ) : (
        <CustomSelect
          {...pickerProps(t('switchableCombobox.addMemberLabel'), disabled)}
          {...memberCreation}
          options={availableMembers.map(toMemberOption)}
          searchFn={hasNameOrEmail}
          onOptionSelect={(option) => option && chooseMember(option)}
          onClosed={openNext}
        />
      )}
      <View style={styles.toggle}>
        <ToggleSwitch
          aria-label={t('switchableCombobox.addSmartTagLabel')}
          value={isToggledSmartTag}
          handleToggle={() => setIsToggledSmartTag(!isToggledSmartTag)}
          disabled={disabled}
          icon={isToggledSmartTag ? 'group-work' : 'people'}
          falsyColor={COMPLEMENTARY}
          truthyColor={COMPLEMENTARY}
          falsyIconColor={WHITE}
        />
      </View>
      {selectedMember && (
        <MemberPermissionModal
          memberPermissionModalIsVisible={shown === 'permission'}
          setModalVisible={closeNext}
          // A level that the member has elsewhere doesn't count here.
          currentMember={{ ...selectedMember, profileType: null }}
          handleUpdateMember={assign}
        />
      )}
      <AddSmartTagModal
        isSmartTagModalVisible={shown === 'smartTag'}
        members={smartTagPayload.map(({ member }) => member)}
        onConfirm={(selectedPermissions) => {
          for (const who of selectedPermissions) add(who);
          closeNext();
        }}
        onClose={closeNext}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  toggle: { position: 'absolute', top: 0, bottom: 0, left: 0, justifyContent: 'center' },
});
