import { StyleSheet, View } from 'react-native';
import type { Member } from '@/data/model';
import { AvatarBadge } from '../avatars/AvatarBadge';
import { scaling } from '../theme';
import { foldMembers } from './taskLook';

const { moderateScale } = scaling;
const SIZE = moderateScale(20);

interface TaskMemberBadgesProps {
  members: readonly Member[];
  /** The most badges to draw. */
  badgesNumber: number;
}

export const TaskMemberBadges = ({ members, badgesNumber }: TaskMemberBadgesProps) => {
  const { single, folded } = foldMembers(members, badgesNumber);
  return (
    <View style={styles.row}>
      {single.map((member) => (
        <AvatarBadge key={member.id} dimension={SIZE} member={member} />
      ))}
      {folded.length > 0 && (
        <AvatarBadge dimension={SIZE} members={folded} withPlusPrefix={badgesNumber > 1} />
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: moderateScale(1), marginRight: moderateScale(3) },
});
