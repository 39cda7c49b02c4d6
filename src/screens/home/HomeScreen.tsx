import { useEffect, useMemo } from 'react';
import { FlatList, StyleSheet, useWindowDimensions, View } from 'react-native';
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
import { FolderElement } from './FolderElement';
import { getItems } from './getItems';
import { groupItems, homeRows } from './homeRows';
import { countColumns, ProjectTiles } from './ProjectTiles';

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

  const columns = countColumns(useWindowDimensions().width);
  const groups = useMemo(() => groupItems(items), [items]);
  const rows = useMemo(() => homeRows(groups, closedFolderIds, columns), [groups, closedFolderIds, columns]);
  const isInviting =
    data.items !== undefined &&
    groups.length <= 1 &&
    groups.every(
      ({ folder }) =>
        folder && closedFolderIds.includes(folder.id) && getExamplesFoldersIds([folder]).length > 0,
    );

  return (
    <HeaderLayout
      headerTitle={t('header.title.home')}
      leftIconName="dehaze"
      displayNotificationsTag
      onLeftPress={() => onDrawerChange(true)}
    >
      <FlatList
        data={rows}
        initialNumToRender={8}
        windowSize={5}
        renderItem={({ item: row }) =>
          'folder' in row ? (
            <FolderElement
              item={row.folder}
              isClosed={row.isClosed}
              onToggleFolder={onToggleFolder}
              backgroundColor={CV_UI_COLORS.GREY_95}
            />
          ) : (
            <ProjectTiles row={row} columns={columns} isConnected={isConnected} />
          )
        }
        ListFooterComponent={isInviting ? <EmptyHomeScreen /> : <View style={styles.end} />}
        ListFooterComponentStyle={styles.footer}
        showsVerticalScrollIndicator={false}
        style={styles.list}
        contentContainerStyle={styles.content}
      />
    </HeaderLayout>
  );
};

const styles = StyleSheet.create({
  list: { backgroundColor: CV_UI_COLORS.GREY_98 },
  content: { flexGrow: 1 },
  footer: { flexGrow: 1 },
  // The last row can be pulled up above the button.
  end: { height: scaling.moderateScale(80) },
});
