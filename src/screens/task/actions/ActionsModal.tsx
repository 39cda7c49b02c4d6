import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getUserMemberIdIfExisting } from '@/data/manager/userMemberId';
import type { Member, TaskAction } from '@/data/model';
import { getTask } from '@/data/store/tasks/taskSelectors.records';
import { t } from '@/i18n';
import { useSelectors } from '@/shell/requests';
import { AvatarBadge } from '@/ui/avatars/AvatarBadge';
import { FlatList } from '@/ui/basics/FlatList';
import { Icon } from '@/ui/basics/Icon';
import { Touchable } from '@/ui/basics/Touchable';
import { ModalScreen } from '@/ui/modals/ModalScreen';
import { WhenLoaded } from '@/ui/pages/WhenLoaded';
import { fontSizes, scaling, THEME_COLORS } from '@/ui/theme';
import { useOpenTask } from '../openTask';
import { AddActionField } from './AddActionField';
import { TaskMemberAction } from './TaskMemberAction';
import { useMemberChoice } from './useMemberChoice';

const { moderateScale } = scaling;

interface ActionsModalProps {
  isVisible: boolean;
  onModalClose: () => void;
}

/** All actions of the task, and who is in charge of each. */
export const ActionsModal = ({ isVisible, onModalClose }: ActionsModalProps) => (
  <ModalScreen
    animationType="slide"
    title={t('actionsModal.title')}
    isVisible={isVisible}
    onClose={onModalClose}
    scrolls={false}
  >
    <Actions />
  </ModalScreen>
);

const Actions = () => {
  const { ofTask, load, editable } = useOpenTask();
  const { actions, assignedMembers } = useSelectors([getTask(ofTask)]);
  const [disableTouching, setDisableTouching] = useState(false);
  const choice = useMemberChoice();
  const members = new Map(assignedMembers.map((member) => [getUserMemberIdIfExisting(member), member]));

  const renderAction = ({ item: action }: { item: TaskAction }) => {
    const member = members.get(action.memberId ?? '');
    const assignLabel = t('accessibility.assignLabel', { name: action.name });
    return (
      <TaskMemberAction
        action={action}
        disableTouching={disableTouching}
        setDisableTouching={setDisableTouching}
        avatar={
          <Touchable
            isPicture
            aria-label={member ? `${assignLabel}, ${member.name}` : assignLabel}
            needsConnection
            disabled={!editable || (disableTouching && !!member)}
            onPress={() => choice.open(action)}
          >
            <MemberBadge member={member} />
          </Touchable>
        }
      />
    );
  };

  return (
    <WhenLoaded load={load}>
      {editable && <AddActionField setDisableTouching={setDisableTouching} style={styles.field} />}
      <FlatList
        data={actions}
        renderItem={renderAction}
        initialNumToRender={14}
        contentContainerStyle={styles.list}
      />
      {choice.windows}
    </WhenLoaded>
  );
};

const MemberBadge = ({ member }: { member: Member | undefined }) => (
  <>
    <AvatarBadge member={member} shadow={!member} dimension={moderateScale(40)} />
    {!member && (
      <View style={styles.plus}>
        <Icon name="add" size={fontSizes.XXL} color={THEME_COLORS.TEXT_MUTED} />
      </View>
    )}
  </>
);

const styles = StyleSheet.create({
  field: { margin: moderateScale(15), marginBottom: 0 },
  list: { gap: moderateScale(8), padding: moderateScale(15) },
  plus: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center' },
});
