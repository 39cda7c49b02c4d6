import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { getUserMemberIdIfExisting } from '@/data/manager/userMemberId';
import { needsAssignment, permissionLevel } from '@/data/model';
import type { Id } from '@/data/model/server';
import { removeAssignedMember } from '@/data/store/tasks/members.records';
import { t, useLanguage } from '@/i18n';
import { useModifier } from '@/shell/requests';
import { teamMemberDetailRoute, userProfileRoute } from '@/shell/routes';
import { AvatarBadge } from '@/ui/avatars/AvatarBadge';
import { Icon } from '@/ui/basics/Icon';
import { RouteLink } from '@/ui/basics/RouteLink';
import { Text } from '@/ui/basics/Text';
import { Touchable } from '@/ui/basics/Touchable';
import { permissionText } from '@/ui/members/permissionTexts';
import { CV_UI_COLORS, fontSizes, scaling, THEME_COLORS } from '@/ui/theme';
import { useOpenTask } from '../openTask';
import type { Ask } from '../useConfirmation';
import type { Assignee, Display } from './assignees';
import { MARGIN } from './layout';
import { RemoveButton } from './RemoveButton';

const { moderateScale, withText } = scaling;
const { TEXT_MUTED, TRANSPARENT } = THEME_COLORS;

export const MEMBER_ROW_HEIGHT = withText(moderateScale(76));

function pageOf({ id, isUser, isAccountMember }: Assignee) {
  if (isUser) return userProfileRoute.getPathname();
  return isAccountMember ? teamMemberDetailRoute.getPathname({ memberId: id }) : undefined;
}

interface TaskMemberRowProps {
  member: Assignee;
  disableTouching: boolean;
  onToggle: (memberId: Id, display: Display) => void;
  ask: Ask;
}

/** The head of a member's section. */
export const TaskMemberRow = memo(({ member, disableTouching, onToggle, ask }: TaskMemberRowProps) => {
  useLanguage();
  const { ofTask, task, project, editable, leave } = useOpenTask();
  const { run } = useModifier(removeAssignedMember);
  const { name } = member;
  const hasNoAccess = member.level === permissionLevel.disabled;
  const losesTask = member.isUser && needsAssignment(project.profileType, task);
  const page = pageOf(member);
  const avatar = <AvatarBadge member={member} dimension={moderateScale(40)} />;

  const askToRemove = () => {
    const question =
      losesTask && task.isConfidential ? 'confirmRemoveMemberFromConfidential' : 'confirmRemoveMember';
    ask(t(`taskDetailModal.whoTab.${question}`), () => {
      run({ ...ofTask, member });
      if (losesTask) leave({ isGone: true });
    });
  };
  const toggling = (display: Display) => ({
    'aria-expanded': member.display === display,
    disabled: disableTouching,
    onPress: () => onToggle(getUserMemberIdIfExisting(member), display),
  });

  return (
    <View role="group" aria-label={name} style={styles.row}>
      {editable && (
        <RemoveButton
          aria-label={t('accessibility.removeLabel', { name })}
          disabled={disableTouching}
          onPress={askToRemove}
        />
      )}
      {page ? (
        <RouteLink to={page} isPicture aria-label={name} disabled={disableTouching}>
          {avatar}
        </RouteLink>
      ) : (
        avatar
      )}
      <View style={styles.column}>
        <Touchable
          {...toggling('actions')}
          aria-label={hasNoAccess ? `${name}, ${permissionText(permissionLevel.disabled)}` : undefined}
          style={styles.line}
        >
          <Text numberOfLines={1} style={styles.name}>
            {name}
          </Text>
          {hasNoAccess && <Icon name="visibility-off" size={fontSizes.XLLX} color={TEXT_MUTED} />}
        </Touchable>
        <View style={styles.toggles}>
          <Toggle
            {...toggling('actions')}
            label={t('taskDetailModal.whoTab.actionsLabel', { count: member.actions.length })}
          />
          {project.isPro && (
            <Toggle {...toggling('timelogs')} label={t('taskDetailModal.whoTab.timelogLabel')}>
              <Icon
                name="schedule"
                size={fontSizes.XLLX}
                color={member.timelogs.length > 0 ? TEXT_MUTED : TRANSPARENT}
              />
            </Toggle>
          )}
        </View>
      </View>
    </View>
  );
});

interface ToggleProps {
  label: string;
  'aria-expanded': boolean;
  disabled: boolean;
  onPress: () => void;
  children?: ReactNode;
}

const Toggle = ({ label, children, ...props }: ToggleProps) => {
  const isOpen = props['aria-expanded'];
  const color = isOpen ? CV_UI_COLORS.EMPHASIS : TEXT_MUTED;
  return (
    <Touchable {...props} style={styles.line}>
      {children}
      <Text numberOfLines={1} maxFontSizeMultiplier={1.3} style={[styles.label, { color }]}>
        {label}
      </Text>
      <Icon name={isOpen ? 'expand-less' : 'expand-more'} size={fontSizes.XXL} color={color} />
    </Touchable>
  );
};

const styles = StyleSheet.create({
  row: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: moderateScale(12),
    paddingHorizontal: MARGIN,
    borderTopWidth: 1,
    borderTopColor: THEME_COLORS.SEPARATOR,
  },
  column: { flex: 1, gap: moderateScale(6) },
  line: { flexDirection: 'row', alignItems: 'center', gap: moderateScale(4) },
  name: { flexShrink: 1, fontSize: fontSizes.XLLX },
  toggles: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between' },
  label: { fontSize: fontSizes.XL },
});
