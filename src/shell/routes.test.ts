import { matchRoutes } from 'react-router';
import { expect, it } from 'vitest';
import { addQueryToSearch, getQueryFromSearch } from './query';
import { matchRoute } from './routeRecord';
import * as routes from './routes';

const { routeAt, projectRoute, taskRoute, teamRoute, searchRoute, userBuzzsRoute } = routes;

it.each([
  [projectRoute.getPathname({ projectId: '7' }), '/project/7/tasklist/', projectRoute],
  [projectRoute.getPathname({ projectId: '7', tasklistId: '3' }), '/project/7/tasklist/3', projectRoute],
  [taskRoute.getPathname({ projectId: '7', taskId: '9' }), '/project/7/task/9', taskRoute],
  [taskRoute.children.who.getPathname({ projectId: '7', taskId: '9' }), '/project/7/task/9/who//', taskRoute],
  [searchRoute.getPathname({ query: 'a/b c' }), '/search/a%2Fb%20c', searchRoute],
  [teamRoute.getPathname(), '/team', teamRoute],
  [teamRoute.children.invitations.getPathname(), '/team/invitations/*/', teamRoute],
  [
    routes.teamMemberAgendaRoute.getPathname({ memberId: '42' }),
    '/team/member/42/agenda',
    routes.teamMemberAgendaRoute,
  ],
  [routes.dashboardRoute.children.my.getPathname(), '/dashboard/my', routes.dashboardRoute],
  [
    routes.personalDashboardWidgetRoute.getPathname({ widgetId: '7' }),
    '/dashboard/my/7',
    routes.personalDashboardWidgetRoute,
  ],
  [userBuzzsRoute.children.detail.getPathname({ buzzId: 'abc' }), '/user/buzzs/abc', userBuzzsRoute],
  [routes.userRoute.getPathname(), '/user', routes.userRoute],
  ['/project/7', '/project/7', undefined],
])('leads to %s', (pathname, expected, record) => {
  expect(pathname).toBe(expected);
  expect(routeAt(pathname)).toBe(record);
});

it('reads the parameters of a pathname, decoded once', () => {
  expect(matchRoute(projectRoute, '/project/7/tasklist/')).toEqual({ projectId: '7' });
  expect(matchRoute(projectRoute, '/project/7/task/9')).toBeNull();
  expect(matchRoutes([searchRoute], '/search/a%2Fb%2520c')?.[0]?.params).toEqual({ query: 'a/b%20c' });
});

it('finds a member inside a tab of the team', () => {
  const { memberDetail } = teamRoute.children.invitations.children;
  const pathname = memberDetail.getPathname({ memberId: '42' });
  expect(pathname).toBe('/team/invitations/*/member-detail/42');
  const nested = [{ path: teamRoute.path, children: [{ path: memberDetail.path }] }];
  expect(matchRoutes(nested, pathname)?.at(-1)?.params.memberId).toBe('42');
});

it('lays new keys over those of a search', () => {
  const search = addQueryToSearch('?task_view=what&other=a%26b', { task_view: 'who' });
  expect(getQueryFromSearch(search)).toEqual({ task_view: 'who', other: 'a&b' });
});
