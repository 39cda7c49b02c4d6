import { StyleSheet, View } from 'react-native';
import type { Member, Project } from '@/data/model';
import { getFlatItems } from '@/data/store/projects/items.records';
import { useSelectors } from '@/shell/requests';
import { AvatarBadge } from '@/ui/avatars/AvatarBadge';
import { Text } from '@/ui/basics/Text';
import { ProjectOfTask } from '@/ui/tasks/ProjectOfTask';
import { CV_UI_COLORS, fontSizes, ProjectColors, scaling } from '@/ui/theme';

export const DashboardMemberInfo = ({ member, dimension }: { member: Member; dimension: number }) => (
  <View style={styles.row}>
    <AvatarBadge member={member} dimension={dimension} />
    <Text numberOfLines={1} style={styles.name}>
      {member.name}
    </Text>
  </View>
);

export const DashboardProjectInfo = ({ project }: { project: Project }) => {
  const item = useSelectors([getFlatItems()]).items.find((one) => one.project === project.id);
  return (
    <ProjectColors color={item?.color}>
      <ProjectOfTask
        item={item ?? { isShared: false, projectIsPro: project.isPro, projectName: project.name }}
      />
    </ProjectColors>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: scaling.moderateScale(6) },
  name: { flexShrink: 1, fontSize: fontSizes.XL, color: CV_UI_COLORS.GREY_49 },
});
