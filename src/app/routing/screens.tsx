import type { ComponentType } from 'react';
import { useLanguage } from '@/i18n';
import { loadAhead, lazyView as screen } from '@/shell/lazyView';
import type { RouteName } from '@/shell/routes';
import { NeedUpdateScreen } from '../update/NeedUpdateScreen';

/** Nearly everybody goes on from the home to a project: its code is fetched while they choose one. */
const loadProjectScreen = async () => (await import('@/screens/project/ProjectScreen')).ProjectScreen;

type LaterRoute = Exclude<RouteName, 'loginRoute'>;

/** The screen of each route. The login is part of the start; this list, which grows with every screen, is not. */
const screens: Record<LaterRoute, ComponentType> = {
  homeRoute: screen(async () => {
    const { HomeScreen } = await import('@/screens/home/HomeScreen');
    loadAhead(loadProjectScreen);
    return HomeScreen;
  }),
  notFoundRoute: screen(async () => (await import('./NotFoundScreen')).NotFoundScreen),
  needUpdateRoute: NeedUpdateScreen,

  registerRoute: screen(async () => (await import('@/screens/auth/RegisterScreen')).RegisterScreen),
  forgottenPasswordRoute: screen(
    async () => (await import('@/screens/auth/ForgottenPasswordScreen')).ForgottenPasswordScreen,
  ),
  resetPasswordRoute: screen(
    async () => (await import('@/screens/auth/ResetPasswordScreen')).ResetPasswordScreen,
  ),

  projectRoute: screen(loadProjectScreen),
  taskRoute: screen(async () => (await import('@/screens/task/TaskDetailScreen')).TaskDetailScreen),
  searchRoute: screen(async () => (await import('@/screens/search/SearchScreen')).SearchScreen),

  dashboardRoute: screen(async () => (await import('@/screens/dashboard/DashboardScreen')).DashboardScreen),
  personalDashboardWidgetRoute: screen(
    async () => (await import('@/screens/dashboard/widgets/DashboardWidgetScreens')).PersonalWidgetScreen,
  ),
  customizedDashboardWidgetRoute: screen(
    async () => (await import('@/screens/dashboard/widgets/DashboardWidgetScreens')).CustomizedWidgetScreen,
  ),

  teamRoute: screen(async () => (await import('@/screens/team/TeamScreen')).TeamScreen),
  teamMemberDetailRoute: screen(
    async () => (await import('@/screens/team/member/MemberDetailScreen')).MemberDetailScreen,
  ),
  teamMemberAgendaRoute: screen(
    async () => (await import('@/screens/agenda/AgendaScreens')).MemberAgendaScreen,
  ),
  sponsorshipsRoute: screen(
    async () => (await import('@/screens/user/sponsorship/SponsorshipsScreen')).SponsorshipsScreen,
  ),

  userRoute: screen(async () => (await import('@/screens/user/UserScreen')).UserScreen),
  userBuzzsRoute: screen(async () => (await import('@/screens/buzz/BuzzListScreen')).BuzzListScreen),
  userProfileRoute: screen(async () => (await import('@/screens/user/profile/ProfileScreen')).ProfileScreen),
  userAgendaRoute: screen(async () => (await import('@/screens/agenda/AgendaScreens')).UserAgendaScreen),
  userConnectorsRoute: screen(
    async () => (await import('@/screens/user/connectors/ConnectorsScreen')).ConnectorsScreen,
  ),
  userArchivedProjectsRoute: screen(
    async () => (await import('@/screens/user/archives/ArchivedProjectsScreen')).ArchivedProjectsScreen,
  ),
  userNotificationsRoute: screen(
    async () =>
      (await import('@/screens/user/debug/PushNotificationsDebugScreen')).PushNotificationsDebugScreen,
  ),
  deleteAccountRoute: screen(
    async () => (await import('@/screens/deletion/DeleteAccountByKeyScreen')).DeleteAccountByKeyScreen,
  ),
  deleteAccountScreenRoute: screen(
    async () => (await import('@/screens/deletion/DeleteAccountScreen')).DeleteAccountScreen,
  ),
  deleteAccountConfirmationRoute: screen(
    async () =>
      (await import('@/screens/deletion/DeleteAccountConfirmationScreen')).DeleteAccountConfirmationScreen,
  ),
};

export const LaterScreen = ({ name }: { name: LaterRoute }) => {
  useLanguage();
  const Screen = screens[name];
  return <Screen />;
};

// What a user may have to do before the screens open.
export const SurveyPage = screen(async () => (await import('@/screens/auth/gates/SurveyPage')).SurveyPage);
export const MandatoryMfaPage = screen(
  async () => (await import('@/screens/auth/gates/MandatoryMfaPage')).MandatoryMfaPage,
);
export const EmailVerificationPage = screen(
  async () => (await import('@/screens/auth/gates/EmailVerificationPage')).EmailVerificationPage,
);
