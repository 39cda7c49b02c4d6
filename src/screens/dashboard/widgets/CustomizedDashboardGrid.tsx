import { StyleSheet, View } from 'react-native';
import {
  type DetailedDashboardItem,
  fetchDashboardItems,
  getDashboardItems,
} from '@/data/store/accounts/customDashboard.records';
import { t } from '@/i18n';
import { useApiData } from '@/shell/requests';
import { customizedDashboardWidgetRoute } from '@/shell/routes';
import { Text } from '@/ui/basics/Text';
import { EmptyState } from '@/ui/pages/EmptyState';
import { WhenLoaded } from '@/ui/pages/WhenLoaded';
import { fontSizes, layoutSizes, scaling, THEME_COLORS } from '@/ui/theme';
import { DashboardMemberInfo, DashboardProjectInfo } from './subjects';
import { Tile, TileCount, TileGrid, TileName } from './tiles';

const AVATAR_SIZE = scaling.moderateScale(20);

const CustomizedDashboardTile = ({ item }: { item: DetailedDashboardItem }) => {
  const { id, name, member, project, tasksCount, color } = item;
  const all = (label: string) => (
    <Text numberOfLines={1} style={styles.all}>
      {label}
    </Text>
  );
  return (
    <Tile
      to={customizedDashboardWidgetRoute.getPathname({ widgetId: id })}
      minHeight={layoutSizes.DASHBOARD_WIDGET_HEIGHT}
    >
      <TileName name={name} />
      <View style={styles.line}>
        {member ? (
          <DashboardMemberInfo member={member} dimension={AVATAR_SIZE} />
        ) : (
          all(t('dashboardScreen.customizedDashboard.allMembersLabel'))
        )}
      </View>
      <View style={styles.line}>
        {project ? (
          <DashboardProjectInfo project={project} />
        ) : (
          all(t('dashboardScreen.customizedDashboard.allProjectsLabel'))
        )}
      </View>
      <TileCount count={tasksCount} color={color} />
    </Tile>
  );
};

export const CustomizedDashboardGrid = () => {
  const { data, load } = useApiData({ selectors: [getDashboardItems()], fetchers: [fetchDashboardItems()] });
  const hasItems = data.dashboardItems.length > 0;
  return (
    <WhenLoaded load={load} isKnown={hasItems}>
      {hasItems ? (
        <TileGrid keptAs="customizedDashboard">
          {data.dashboardItems.map((item) => (
            <CustomizedDashboardTile key={item.id} item={item} />
          ))}
        </TileGrid>
      ) : (
        <EmptyState
          title={t('dashboardScreen.noWidgetToDisplayLabel')}
          detail={t('dashboardScreen.customizedDashboard.readOnlyMessage')}
        />
      )}
    </WhenLoaded>
  );
};

const styles = StyleSheet.create({
  line: { maxWidth: '100%', minHeight: AVATAR_SIZE, justifyContent: 'center' },
  all: { fontSize: fontSizes.XL, color: THEME_COLORS.TEXT_MUTED },
});
