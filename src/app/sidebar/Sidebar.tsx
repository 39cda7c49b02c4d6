import { StyleSheet, View } from 'react-native';
import { getUser } from '@/data/store/accounts/user.records';
import { t, useLanguage } from '@/i18n';
import { useNetInfo } from '@/shell/connectivity';
import { useNavigate } from '@/shell/navigation';
import { useSelectors } from '@/shell/requests';
import { dashboardRoute, homeRoute, searchRoute, teamRoute } from '@/shell/routes';
import { colorOnWhite, headerColors, useOrganisationColor } from '@/ui/header/headerColors';
import { StatusBarOver } from '@/ui/pages/StatusBarOver';
import { CV_UI_COLORS, isLightHexaColor, STATUS_BAR_ROOM, unusableStyle } from '@/ui/theme';
import { SidebarItemsList } from './SidebarItemsList';
import { SidebarRow } from './SidebarRow';
import { SidebarSearch } from './SidebarSearch';
import { SidebarUserHeader } from './SidebarUserHeader';

/** The menu of the workspace: the user, the search, the main places, and all folders and projects. */
export const Sidebar = () => {
  useLanguage();
  const { user } = useSelectors([getUser()]);
  const { isConnected } = useNetInfo();
  const navigate = useNavigate();
  const { pendingMembershipsCount = 0 } = user;

  const organisationColor = useOrganisationColor();
  const { backgroundColor, textColor, isCustom } = headerColors(null, organisationColor);
  const isLight = isCustom && isLightHexaColor(backgroundColor);
  const rowColors = isCustom && {
    textColor: colorOnWhite(organisationColor),
    activeBackgroundColor: backgroundColor,
    activeTextColor: textColor,
  };

  const search = (text: string) =>
    navigate(searchRoute.getPathname({ query: text }), { state: { projectId: null } });
  const team = pendingMembershipsCount > 0 ? teamRoute.children.invitations : teamRoute;

  return (
    <View style={styles.sidebar}>
      <StatusBarOver isLight={textColor !== CV_UI_COLORS.WHITE} />
      <View style={[styles.header, { backgroundColor }]}>
        <SidebarUserHeader user={user} textColor={textColor} />
        <SidebarSearch onSearch={search} isDarkTheme={isLight} />
      </View>
      <View style={[styles.menu, !isConnected && unusableStyle]}>
        <SidebarRow
          name={t('sidebar.dashboard')}
          pathname={dashboardRoute.getPathname()}
          disabled={!isConnected}
          {...rowColors}
        />
        <SidebarRow
          name={t('sidebar.team')}
          pathname={team.getPathname()}
          isMarked={pendingMembershipsCount > 0}
          disabled={!isConnected}
          {...rowColors}
        />
        <SidebarRow
          name={t('sidebar.projects')}
          pathname={homeRoute.getPathname()}
          disabled={!isConnected}
          {...rowColors}
        />
        <SidebarItemsList userId={user.id} disabled={!isConnected} />
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  sidebar: { flex: 1, backgroundColor: CV_UI_COLORS.WHITE },
  header: { paddingTop: STATUS_BAR_ROOM },
  menu: { flex: 1, borderRightWidth: 1, borderRightColor: CV_UI_COLORS.GREY_90 },
});
