import { logout } from '@/data/store/accounts/session.records';
import { getUser } from '@/data/store/accounts/user.records';
import { t } from '@/i18n';
import { useOnDrawerChange } from '@/shell/drawer';
import { useModifiers, useSelectors } from '@/shell/requests';
import * as routes from '@/shell/routes';
import { getEnvVariable, isInternalUser } from '@/shell/settings';
import { ScrollView } from '@/ui/basics/ScrollView';
import { HeaderLayout } from '@/ui/header/HeaderLayout';
import { layoutSizes, scaling } from '@/ui/theme';
import { MenuEntry } from './MenuEntry';
import { UserMenuHeader } from './UserMenuHeader';

const HEADER_HEIGHT = layoutSizes.HEADER_HEIGHT + scaling.moderateScale(200);

const pages = [
  { label: 'userScreen.profileLabel', icon: 'account-box', route: routes.userProfileRoute },
  { label: 'userScreen.agendaLabel', icon: 'insert-invitation', route: routes.userAgendaRoute },
  { label: 'userScreen.connectorsLabel', icon: 'sync', route: routes.userConnectorsRoute },
  { label: 'userScreen.archivedProjectsLabel', icon: 'archive', route: routes.userArchivedProjectsRoute },
  { label: 'userScreen.sponsorshipsLabel', icon: 'wallet-membership', route: routes.sponsorshipsRoute },
  { label: 'userScreen.deleteAccountOptionLabel', icon: 'cancel', route: routes.deleteAccountScreenRoute },
] as const;

const isForDevelopers = (email: string) =>
  getEnvVariable('IS_DEV') === 'true' || getEnvVariable('IS_STAGING') === 'true' || isInternalUser(email);

/** The menu of what belongs to the user, and the way out. */
export const UserScreen = () => {
  const { user } = useSelectors([getUser()]);
  const { run } = useModifiers([logout]);
  const onDrawerChange = useOnDrawerChange();
  return (
    <HeaderLayout
      leftIconName="dehaze"
      onLeftPress={() => onDrawerChange(true)}
      isUserMenu
      headerHeight={HEADER_HEIGHT}
      renderExtraHeader={() => <UserMenuHeader user={user} />}
    >
      <ScrollView>
        {pages.map(({ label, icon, route }) => (
          <MenuEntry
            key={label}
            label={t(label)}
            icon={icon}
            to={route.getPathname()}
            isHighlighted={route === routes.sponsorshipsRoute}
          />
        ))}
        {isForDevelopers(user.email ?? '') && (
          <MenuEntry label="Debug" icon="bug-report" to={routes.userNotificationsRoute.getPathname()} />
        )}
        <MenuEntry label={t('sidebar.logout')} icon="exit-to-app" onPress={() => run('logout')} />
      </ScrollView>
    </HeaderLayout>
  );
};
