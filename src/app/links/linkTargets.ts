import { type LinkArgs, type LinkState, soundId } from '@/shell/linkState';
import type { ProviderName } from '@/shell/pendingAuthorisation';
import { queryName, queryViews } from '@/shell/query';
import * as routes from '@/shell/routes';
import type { DeepLink } from './parseLink';

interface LinkTarget {
  pathname: string;
  state: LinkState;
  /** Verifies the user's address as the place is opened. */
  verificationKey?: string;
}

const { dashboardRoute, taskRoute, teamRoute, userBuzzsRoute, userConnectorsRoute, userProfileRoute } =
  routes;

const to = (pathname: string, deeplinkArgs: LinkArgs, state?: LinkState): LinkTarget => ({
  pathname,
  state: { ...state, deeplinkArgs },
});

const plain = (route: { getPathname: () => string }) => (args: LinkArgs) => to(route.getPathname(), args);

const toTask = (args: LinkArgs, view?: string, state?: LinkState) => {
  const projectId = soundId(args.projectId);
  const taskId = soundId(args.taskId);
  if (!projectId || !taskId) return undefined;
  const tab = Object.values(queryViews).find((name) => name === view);
  const route = tab ? taskRoute.children[tab] : taskRoute;
  return to(route.getPathname({ projectId, taskId }), args, { ...state, fromReminder: true });
};

const fromProvider = (providerName: ProviderName) => (args: LinkArgs) =>
  args.code ? to(userConnectorsRoute.getPathname(), args, { code: args.code, providerName }) : undefined;

const targets: Record<string, (args: LinkArgs) => LinkTarget | undefined> = {
  buzz: (args) => {
    const buzzId = soundId(args.buzzId);
    return buzzId
      ? to(userBuzzsRoute.children.detail.getPathname({ buzzId }), args)
      : to(userBuzzsRoute.getPathname(), args);
  },
  profile: plain(userProfileRoute),
  badges: plain(userProfileRoute.children.badges),
  connectors: plain(userConnectorsRoute),
  'archived-projects': plain(routes.userArchivedProjectsRoute),

  members: (args) => {
    const memberId = soundId(args.memberId);
    return memberId
      ? to(routes.teamMemberDetailRoute.getPathname({ memberId }), args)
      : to(teamRoute.children.member.getPathname(), args);
  },
  collaboration: (args) =>
    to(teamRoute.children.invitations.getPathname(), args, { membershipId: soundId(args.request) }),

  my_dashboard: (args) => {
    const widgetId = soundId(args.widgetId);
    return widgetId
      ? to(routes.personalDashboardWidgetRoute.getPathname({ widgetId }), args, { fromDeeplink: true })
      : to(dashboardRoute.children.my.getPathname(), args);
  },
  customized_dashboard: (args) => {
    const widgetId = soundId(args.widgetId);
    return widgetId
      ? to(routes.customizedDashboardWidgetRoute.getPathname({ widgetId }), args)
      : to(dashboardRoute.children.customized.getPathname(), args);
  },
  statistics_dashboard: plain(dashboardRoute.children.statistics),

  project: (args) => {
    const projectId = soundId(args.projectId);
    return projectId ? to(routes.projectRoute.getPathname({ projectId }), args) : undefined;
  },
  reminder: (args) => toTask(args),
  task: (args) => toTask(args, args[queryName]),
  task_action: (args) => toTask(args, queryViews.WHO, { actionId: soundId(args.actionId) }),
  task_comment: (args) => toTask(args, queryViews.WHAT, { commentId: soundId(args.commentId) }),
  task_attachment: (args) => toTask(args, queryViews.WHAT, { attachmentId: soundId(args.attachmentId) }),

  register: (args) => to(routes.registerRoute.getPathname(), args, { email: args.email }),
  'verify-email': (args) =>
    args.key
      ? { ...to(routes.homeRoute.getPathname(), args), verificationKey: args.key }
      : to(routes.userRoute.getPathname(), args),
  'reset-password': (args) =>
    to(routes.resetPasswordRoute.getPathname(), args, { uid: args.uid, key: args.token }),
  'confirm-account-suppression': (args) =>
    args.key ? { pathname: routes.deleteAccountRoute.getPathname(), state: { ...args } } : undefined,

  google: fromProvider('google'),
  outlook: fromProvider('outlook'),
  trello: fromProvider('trello'),
};

/** Where a link leads, if anywhere. */
export const targetOfLink = ({ path, args }: DeepLink) =>
  Object.hasOwn(targets, path) ? targets[path]?.(args) : undefined;
