import { StyleSheet, View } from 'react-native';
import { getUserMemberIdIfExisting } from '@/data/manager/userMemberId';
import type { Membership } from '@/data/model/memberships';
import { permissionLevel } from '@/data/model/permissions';
import type { Level } from '@/data/model/server';
import type { ProjectMember } from '@/data/store/projects/projectMembers';
import {
  leaveProject,
  modifyProjectMember,
  removeProjectMember,
} from '@/data/store/projects/projectMembers.records';
import { t } from '@/i18n';
import { useModifiers } from '@/shell/requests';
import { teamMemberDetailRoute, userProfileRoute } from '@/shell/routes';
import { AvatarBadge } from '@/ui/avatars/AvatarBadge';
import { RouteLink } from '@/ui/basics/RouteLink';
import { Text } from '@/ui/basics/Text';
import { Touchable } from '@/ui/basics/Touchable';
import { IconButton } from '@/ui/buttons/IconButton';
import { ListRow } from '@/ui/lists/ListRow';
import { EditablePermissionLabel, FixedPermissionLabel } from '@/ui/members/PermissionLabels';
import { ModalActionMenu } from '@/ui/modals/ModalActionMenu';
import { fontSizes, scaling, THEME_COLORS } from '@/ui/theme';
import { getMemberMenu, getStanding, type ListedMember, type MemberAction } from './memberRights';
import type { SectionProps } from './settingsProject';

const { moderateScale } = scaling;

interface ProjectMemberRowProps extends SectionProps, ProjectMember {
  memberships: readonly Membership[];
  isInviting: boolean;
  handleMemberPermissionPress: (member: ListedMember, level: Level) => void;
  handleInvite: (member: ListedMember) => void;
}

export const ProjectMemberRow = ({
  project,
  member,
  permissionId = permissionLevel.disabled,
  memberships,
  isInviting,
  handleMemberPermissionPress,
  handleInvite,
}: ProjectMemberRowProps) => {
  const { run, modifying } = useModifiers([modifyProjectMember, removeProjectMember, leaveProject]);
  const { isCreator, isManageable } = getStanding(project, member);
  const options = getMemberMenu(project, member, memberships);
  const ids = { projectId: project.id, memberId: getUserMemberIdIfExisting(member) };

  const leave = () => run('leaveProject', { ...ids, newPermission: permissionLevel.disabled });
  const actions: Record<MemberAction, () => void> = {
    DELETE: () => (member.isUser ? leave() : run('removeProjectMember', ids)),
    ASSIGN_BY_DEFAULT: () =>
      run('modifyProjectMember', { ...ids, newAssignedByDefault: !member.assignedByDefault }),
    INVITE: () => handleInvite(member),
  };

  const name = (
    <Text numberOfLines={1} style={styles.name}>
      {member.name}
    </Text>
  );
  return (
    <ListRow role="group" aria-label={member.name}>
      <View style={styles.row}>
        <MemberPicture member={member} />
        {isManageable ? (
          <Touchable style={styles.texts} onPress={() => handleMemberPermissionPress(member, permissionId)}>
            {name}
            <EditablePermissionLabel memberPermissionId={permissionId} isEditable />
          </Touchable>
        ) : (
          <View style={styles.texts}>
            {name}
            <FixedPermissionLabel permissionId={permissionId} isProjectCreator={isCreator} />
          </View>
        )}
        {options.length > 0 && (
          <ModalActionMenu
            options={options}
            onOptionPress={(action) => actions[action]()}
            renderTrigger={({ open }) => (
              <IconButton
                iconDef="more-vert"
                aria-label={t('accessibility.menuOfLabel', { name: member.name })}
                theme="BLACK_NO_BORDER"
                size="S"
                disabled={isInviting || modifying.removeProjectMember || modifying.leaveProject}
                onPress={open}
              />
            )}
          />
        )}
      </View>
      {member.assignedByDefault && <Text style={styles.note}>{t('projectSettings.assignedByDefault')}</Text>}
    </ListRow>
  );
};

/** Leads to the member's page, where the user's workspace has one. */
const MemberPicture = ({ member }: { member: ListedMember }) => {
  const picture = <AvatarBadge member={member} dimension={moderateScale(34)} />;
  if (!member.isUser && !member.isAccountMember) return picture;
  const to = member.isUser
    ? userProfileRoute.getPathname()
    : teamMemberDetailRoute.getPathname({ memberId: member.id });
  return (
    <RouteLink isPicture aria-label={member.name} to={to}>
      {picture}
    </RouteLink>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: moderateScale(11) },
  texts: { flex: 1 },
  name: { fontSize: fontSizes.XLLX },
  note: { marginLeft: moderateScale(45), fontSize: fontSizes.LXXL, color: THEME_COLORS.TEXT_MUTED },
});
