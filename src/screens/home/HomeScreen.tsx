import { useEffect, useMemo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { CV_UI_COLORS } from '@/data/model/colors';
import { fetchRewardsCategories, getUser } from '@/data/store/accounts';
import { t } from '@/i18n';
import { setAppIconBadge } from '@/platform/appIconBadge';
import { useOnDrawerChange } from '@/shell/drawer';
import { useApiData } from '@/shell/requests';
import { getExamplesFoldersIds } from '@/shell/settings';
import { useClosedFolders } from '@/shell/useClosedFolders';
import { HeaderLayout } from '@/ui/header/HeaderLayout';
import { scaling } from '@/ui/theme';
import { EmptyHomeScreen } from './EmptyHomeScreen';
import { getItems } from './getItems';
import { groupItems } from './groupItems';
import { HomeGroup } from './HomeGroup';

const { moderateScale } = scaling;

const NONE: never[] = [];

/** The first screen: all projects as tiles, under the folders that hold them. */
export const HomeScreen = () => {
  const { data, isConnected } = useApiData({
    selectors: [getItems({ withFolders: true }), getUser()],
    fetchers: [fetchRewardsCategories()],
  });
  const { items = NONE, user } = data;
  const { unseenBuzzCount } = user;
  const onDrawerChange = useOnDrawerChange();
  const { closedFolderIds, onToggleFolder } = useClosedFolders({
    key: 'HOME_CLOSED_FOLDERS',
    userId: user.id,
    items,
  });

  useEffect(() => {
    if (unseenBuzzCount !== undefined) setAppIconBadge(unseenBuzzCount);
  }, [unseenBuzzCount]);

  const groups = useMemo(() => groupItems(items), [items]);
  const isInviting =
    data.items !== undefined &&
    groups.length <= 1 &&
    groups.every(
      ({ folder }) =>
        folder && getExamplesFoldersIds([folder]).length > 0 && closedFolderIds.includes(folder.id),
    );

  return (
    <HeaderLayout
      headerTitle={t('header.title.home')}
      leftIconName="dehaze"
      displayNotificationsTag
      onLeftPress={() => onDrawerChange(true)}
    >
      <ScrollView
        showsVerticalScrollIndicator={false}
        style={styles.screen}
        contentContainerStyle={styles.content}
      >
        {groups.map((group) => (
          <HomeGroup
            key={(group.folder ?? group.projects[0]!).id}
            group={group}
            isClosed={group.folder !== undefined && closedFolderIds.includes(group.folder.id)}
            onToggleFolder={onToggleFolder}
            isConnected={isConnected}
          />
        ))}
        {isInviting ? <EmptyHomeScreen /> : <View style={styles.end} />}
      </ScrollView>
    </HeaderLayout>
  );
};

const styles = StyleSheet.create({
  screen: { backgroundColor: CV_UI_COLORS.GREY_98 },
  content: { flexGrow: 1 },
  // The last row can be pulled up above the button.
  end: { height: moderateScale(80) },
});
