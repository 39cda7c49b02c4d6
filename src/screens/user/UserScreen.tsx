import { ScrollView } from 'react-native';
import { getUser, logout } from '@/data/store/accounts';
import { t } from '@/i18n';
import { bottomInset } from '@/platform/insets';
import { useOnDrawerChange } from '@/shell/drawer';
import { logError } from '@/shell/logError';
import { useModifiers, useSelectors } from '@/shell/requests';
import * as routes from '@/shell/routes';
import { getEnvVariable, isInternalUser } from '@/shell/settings';
import { HeaderLayout } from '@/ui/header/HeaderLayout';
import { layoutSizes, scaling } from '@/ui/theme';
import { MenuEntry } from './MenuEntry';
import { UserMenuHeader } from './UserMenuHeader';

const HEADER_HEIGHT = layoutSizes.HEADER_HEIGHT + scaling.moderateScale(200);

const isForDevelopers = (email: string) =>
  getEnvVariable('IS_DEV') === 'true' || getEnvVariable('IS_STAGING') === 'true' || isInternalUser(email);

/** The menu of what belongs to the user, and the way out. */
export const UserScreen = () => {
  const { user } = useSelectors([getUser()]);
  const { modify } = useModifiers([logout]);
  const onDrawerChange = useOnDrawerChange();
  return (
    <HeaderLayout
      leftIconName="dehaze"
      onLeftPress={() => onDrawerChange(true)}
      isUserMenu
      headerHeight={HEADER_HEIGHT}
      renderExtraHeader={({ textColor }) => <UserMenuHeader user={user} textColor={textColor} />}
    >
      <ScrollView contentContainerStyle={{ paddingBottom: bottomInset }}>
        <MenuEntry
          label={t('userScreen.profileLabel')}
          icon="account-box"
          to={routes.userProfileRoute.getPathname()}
        />
        <MenuEntry
          label={t('userScreen.agendaLabel')}
          icon="insert-invitation"
          to={routes.userAgendaRoute.getPathname()}
        />
        <MenuEntry
          label={t('userScreen.connectorsLabel')}
          icon="sync"
          to={routes.userConnectorsRoute.getPathname()}
        />
        <MenuEntry
          label={t('userScreen.archivedProjectsLabel')}
          icon="archive"
          to={routes.userArchivedProjectsRoute.getPathname()}
        />
        <MenuEntry
          label={t('userScreen.sponsorshipsLabel')}
          icon="wallet-membership"
          to={routes.sponsorshipsRoute.getPathname()}
          isHighlighted
        />
        <MenuEntry
          label={t('userScreen.deleteAccountOptionLabel')}
          icon="cancel"
          to={routes.deleteAccountScreenRoute.getPathname()}
        />
        {isForDevelopers(user.email ?? '') && (
          <MenuEntry label="Debug" icon="bug-report" to={routes.userNotificationsRoute.getPathname()} />
        )}
        <MenuEntry
          label={t('sidebar.logout')}
          icon="exit-to-app"
          onPress={() => void modify('logout').catch(logError)}
        />
      </ScrollView>
    </HeaderLayout>
  );
};
