import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { getUserMemberIdIfExisting } from '@/data/manager/userMemberId';
import type { TaskAction } from '@/data/model';
import type { Id } from '@/data/model/server';
import { useLanguage } from '@/i18n';
import { SUBMIT_BAR_HEIGHT } from '@/ui/forms/SubmitBar';
import { scaling } from '@/ui/theme';
import { AddActionField } from '../actions/AddActionField';
import { TaskMemberAction } from '../actions/TaskMemberAction';
import type { Assignee } from './assignees';
import { MARGIN } from './layout';

const GAP = scaling.moderateScale(8);

/** Unless a long name takes more. */
export const ACTION_ROW_HEIGHT = SUBMIT_BAR_HEIGHT + GAP;

interface ActionRowProps {
  member: Assignee;
  /** Without one, the row is the field that adds one. */
  action: TaskAction | undefined;
  isHighlighted: boolean;
  disableTouching: boolean;
  setDisableTouching: (isLocked: boolean) => void;
  onHeight: (actionId: Id, height: number) => void;
}

export const ActionRow = memo(({ member, action, setDisableTouching, onHeight, ...look }: ActionRowProps) => {
  useLanguage();
  return action ? (
    <View
      style={styles.row}
      onLayout={({ nativeEvent }) => onHeight(action.id, Math.round(nativeEvent.layout.height))}
    >
      <TaskMemberAction
        {...look}
        action={action}
        isCurrentUser={member.isUser}
        setDisableTouching={setDisableTouching}
      />
    </View>
  ) : (
    <View style={styles.row}>
      <AddActionField memberId={getUserMemberIdIfExisting(member)} setDisableTouching={setDisableTouching} />
    </View>
  );
});

const styles = StyleSheet.create({ row: { paddingHorizontal: MARGIN, paddingBottom: GAP } });
