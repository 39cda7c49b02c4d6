import type { ComponentType } from 'react';
import { Route, Routes } from 'react-router';
import { t } from '@/i18n';
import { Redirect } from '@/shell/Redirect';
import { userProfileRoute } from '@/shell/routes';
import { BackLayout } from '@/ui/header/BackLayout';
import { RouteTabBar } from '@/ui/header/RouteTabBar';
import { ProfileBadgesTab } from './ProfileBadgesTab';
import { ProfileInformationsTab } from './ProfileInformationsTab';

const { informations, badges } = userProfileRoute.children;

const EmptyScreen = () => null;

const screens: Record<keyof typeof userProfileRoute.children, ComponentType> = {
  informations: ProfileInformationsTab,
  badges: ProfileBadgesTab,
  // It has no tab, so its path leads to the first one.
  myParameters: EmptyScreen,
};

export const ProfileScreen = () => (
  <BackLayout title={t('userScreen.profileLabel')}>
    <RouteTabBar
      tabs={[
        { path: informations.getPathname(), label: t('userScreen.profile.tabInformations') },
        { path: badges.getPathname(), label: t('userScreen.profile.tabBadges') },
      ]}
    />
    <Routes>
      <Route path={informations.path} element={<screens.informations />} />
      <Route path={badges.path} element={<screens.badges />} />
      <Route path="*" element={<Redirect to={informations.getPathname()} />} />
    </Routes>
  </BackLayout>
);
