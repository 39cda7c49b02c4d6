import { memo } from 'react';
import { Keyboard, StyleSheet } from 'react-native';
import { selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import type { Id } from '@/data/model/server';
import { useSelectors } from '@/shell/requests';
import { teamRoute } from '@/shell/routes';
import { PersonRow } from '@/ui/avatars/PersonRow';
import { RouteLink } from '@/ui/basics/RouteLink';
import { scaling } from '@/ui/theme';

const { moderateScale, withText } = scaling;

export const MEMBER_ROW_HEIGHT = withText(moderateScale(56));

const getMember = selector(({ store, param }: { store: Store; param: Id }) => ({
  member: store.collections.get('members').getEntity(param),
}));

export const MemberListItem = memo(({ memberId }: { memberId: Id }) => {
  const { member } = useSelectors([getMember(memberId)]);
  if (!member) return null;
  return (
    <RouteLink
      to={teamRoute.children.member.children.memberDetail.getPathname({ memberId })}
      needsConnection
      style={styles.row}
      onPress={() => Keyboard.dismiss()}
    >
      <PersonRow member={member} detail={member.email} />
    </RouteLink>
  );
});

const styles = StyleSheet.create({
  row: { height: MEMBER_ROW_HEIGHT, justifyContent: 'center', paddingHorizontal: moderateScale(15) },
});
