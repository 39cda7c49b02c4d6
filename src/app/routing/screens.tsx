import type { ComponentType } from 'react';
import { lazyView as screen } from '@/shell/lazyView';
import type { RouteName } from '@/shell/routes';

const loadWorkspace = async () => (await import('../workspace/Workspace')).Workspace;
const loadProjectScreen = async () => (await import('@/screens/project/ProjectScreen')).ProjectScreen;

const AHEAD_DELAY = 500;

/** Fetches the code that nearly everybody needs next, while they type their password or choose a project. */
const loadAhead = (load: () => Promise<unknown>) =>
  setTimeout(() => load().catch(() => undefined), AHEAD_DELAY);

/** The screen of each route. */
export const screens: Record<RouteName, ComponentType> = {
  homeRoute: screen(async () => {
    const { HomeScreen } = await import('@/screens/home/HomeScreen');
    loadAhead(loadProjectScreen);
    return HomeScreen;
  }),
  notFoundRoute: screen(async () => (await import('./NotFoundScreen')).NotFoundScreen),
  needUpdateRoute: screen(async () => (await import('../update/NeedUpdateScreen')).NeedUpdateScreen),

  loginRoute: screen(async () => {
    const { LoginScreen } = await import('@/screens/auth/LoginScreen');
    loadAhead(loadWorkspace);
    return LoginScreen;
  }),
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

export const Workspace = screen(loadWorkspace);

// What a user may have to do before the screens open.
export const SurveyPage = screen(async () => (await import('@/screens/auth/gates/SurveyPage')).SurveyPage);
export const MandatoryMfaPage = screen(
  async () => (await import('@/screens/auth/gates/MandatoryMfaPage')).MandatoryMfaPage,
);
export const EmailVerificationPage = screen(
  async () => (await import('@/screens/auth/gates/EmailVerificationPage')).EmailVerificationPage,
);
