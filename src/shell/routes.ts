import { matchRoutes } from 'react-router';
import { childRoute, route, routeTypeEnum } from './routeRecord';

const { ALL, AUTH, NOT_AUTH } = routeTypeEnum;

export const homeRoute = route('/', AUTH, true);
export const notFoundRoute = route('/not-found', ALL);
export const needUpdateRoute = route('/need-update', ALL);

export const loginRoute = route('/login', NOT_AUTH, true);
export const registerRoute = route('/register', NOT_AUTH, true);
export const forgottenPasswordRoute = route('/forgotten-password', NOT_AUTH);
export const resetPasswordRoute = route('/reset-password', NOT_AUTH);

export const projectRoute = route('/project/:projectId/tasklist/:tasklistId?', AUTH);
const task = route('/project/:projectId/task/:taskId/*', AUTH);
export const taskRoute = {
  ...task,
  children: {
    what: childRoute(task, 'what'),
    when: childRoute(task, 'when'),
    who: childRoute(task, 'who/:memberId?/:actionId?'),
    /** Opens the window of all actions over the who tab, whose address then takes its place. */
    actions: childRoute(task, 'actions'),
  },
};
export const searchRoute = route('/search/:query', AUTH);
export const SEARCH_QUERY_MIN_LENGTH = 3;

const dashboard = route('/dashboard/*', AUTH);
export const dashboardRoute = {
  ...dashboard,
  children: {
    my: childRoute(dashboard, 'my'),
    customized: childRoute(dashboard, 'customized'),
    statistics: childRoute(dashboard, 'statistics'),
  },
};
export const personalDashboardWidgetRoute = route('/dashboard/my/:widgetId', AUTH);
export const customizedDashboardWidgetRoute = route('/dashboard/customized/:widgetId', AUTH);

const team = route('/team/*', AUTH);
const teamTab = <const Name extends string>(name: Name) => ({
  path: `${name}/*` as const,
  // This "*" is an ordinary character of the pathname, which keeps a tab's name apart from a member's id.
  getPathname: () => `/team/${name}/*/`,
  children: { memberDetail: childRoute(team, `${name}/*/member-detail/:memberId`) },
});
export const teamRoute = {
  ...team,
  children: {
    member: teamTab('member'),
    invitations: teamTab('invitations'),
    smartTags: teamTab('smartTags'),
  },
};
export const teamMemberDetailRoute = route('/member-detail/:memberId', AUTH);
export const teamMemberAgendaRoute = route('/team/member/:memberId/agenda', AUTH);
export const sponsorshipsRoute = route('/sponsorships', AUTH);

export const userRoute = route('/user', AUTH);
const userProfile = route('/user/profile/*', AUTH);
export const userProfileRoute = {
  ...userProfile,
  children: {
    informations: childRoute(userProfile, 'informations'),
    badges: childRoute(userProfile, 'badges'),
    myParameters: childRoute(userProfile, 'my-parameters'),
  },
};
const userBuzzs = route('/user/buzzs/*', AUTH);
export const userBuzzsRoute = { ...userBuzzs, children: { detail: childRoute(userBuzzs, ':buzzId') } };
export const userAgendaRoute = route('/user/agenda', AUTH);
export const userConnectorsRoute = route('/user/connectors', AUTH);
export const userArchivedProjectsRoute = route('/user/archived-projects', AUTH);
export const userNotificationsRoute = route('/user/notifications', AUTH);

export const deleteAccountRoute = route('/account-suppression', AUTH);
export const deleteAccountScreenRoute = route('/account-suppression-screen', AUTH);
/** Shown after the account is gone. */
export const deleteAccountConfirmationRoute = route('/confirm-account-suppression', NOT_AUTH);

export const routeTable = {
  homeRoute,
  notFoundRoute,
  needUpdateRoute,
  loginRoute,
  registerRoute,
  forgottenPasswordRoute,
  resetPasswordRoute,
  projectRoute,
  taskRoute,
  searchRoute,
  dashboardRoute,
  personalDashboardWidgetRoute,
  customizedDashboardWidgetRoute,
  teamRoute,
  teamMemberDetailRoute,
  teamMemberAgendaRoute,
  sponsorshipsRoute,
  userRoute,
  userProfileRoute,
  userBuzzsRoute,
  userAgendaRoute,
  userConnectorsRoute,
  userArchivedProjectsRoute,
  userNotificationsRoute,
  deleteAccountRoute,
  deleteAccountScreenRoute,
  deleteAccountConfirmationRoute,
};

export type RouteName = keyof typeof routeTable;

const patterns = Object.values(routeTable).map((record) => ({ path: record.path, record }));

/** The route that a pathname leads to, if any. */
export const routeAt = (pathname: string) => matchRoutes(patterns, pathname)?.[0]?.route.record;
