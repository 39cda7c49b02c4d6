import { expect, it } from 'vitest';
import { targetOfLink } from './linkTargets';
import { parseLink } from './parseLink';

const targetOf = (body: string) => targetOfLink(parseLink(`corvanta://${body}`)!);
const task = 'projectId=1&taskId=2';
const fromReminder = true;

it.each([
  ['a://b/?k=1=2&gone=1&gone&empty=&k2=%20/?x=1', { path: 'b', args: { k: '1', empty: '', k2: '%20' } }],
  [
    'a://b/?email=a%2Bb%40c.example&next=https://x',
    { path: 'b', args: { email: 'a+b@c.example', next: 'https' } },
  ],
  ['a://b/?email=100%', { path: 'b', args: { email: '100%' } }],
  ['a:b', undefined],
])('reads %s', (url, link) => {
  expect(parseLink(url)).toStrictEqual(link);
});

it.each([
  ['buzz', '/user/buzzs', {}],
  ['buzz/?buzzId=42', '/user/buzzs/42', {}],
  ['buzz/?buzzId=..%2Fme', '/user/buzzs', {}],
  ['profile', '/user/profile', {}],
  ['badges', '/user/profile/badges', {}],
  ['connectors', '/user/connectors', {}],
  ['archived-projects', '/user/archived-projects', {}],
  ['members/?memberId=5', '/member-detail/5', {}],
  ['members/?memberId=', '/team/member/*/', {}],
  ['collaboration/?request=7', '/team/invitations/*/', { membershipId: '7' }],
  ['my_dashboard', '/dashboard/my', {}],
  ['my_dashboard/?widgetId=3', '/dashboard/my/3', { fromDeeplink: true }],
  ['customized_dashboard', '/dashboard/customized', {}],
  ['customized_dashboard/?widgetId=3', '/dashboard/customized/3', {}],
  ['statistics_dashboard', '/dashboard/statistics', {}],
  ['project/?projectId=1', '/project/1/tasklist/', {}],
  [`reminder/?${task}`, '/project/1/task/2', { fromReminder }],
  [`task/?${task}&task_view=when`, '/project/1/task/2/when', { fromReminder }],
  [`task/?${task}&task_view=constructor`, '/project/1/task/2', { fromReminder }],
  [`task_action/?${task}&actionId=9`, '/project/1/task/2/who//', { fromReminder, actionId: '9' }],
  [`task_comment/?${task}&commentId=9`, '/project/1/task/2/what', { fromReminder, commentId: '9' }],
  [`task_attachment/?${task}&attachmentId=9`, '/project/1/task/2/what', { fromReminder, attachmentId: '9' }],
  ['register/?email=a%40b.example', '/register', { email: 'a@b.example' }],
  ['verify-email/?key=', '/user', {}],
  ['reset-password/?uid=U&token=T', '/reset-password', { uid: 'U', key: 'T' }],
  ['trello/?code=C', '/user/connectors', { code: 'C', providerName: 'trello' }],
])('%s leads to %s', (body, pathname, state) => {
  const deeplinkArgs = parseLink(`corvanta://${body}`)?.args;
  expect(targetOf(body)).toEqual({ pathname, state: { ...state, deeplinkArgs } });
});

it('hands the key of a deletion over as it is', () => {
  expect(targetOf('confirm-account-suppression/?key=K')).toEqual({
    pathname: '/account-suppression',
    state: { key: 'K' },
  });
});

it.each([
  'buzz/',
  'Buzz',
  'toString',
  'project',
  'project/?projectId=7%2F..%2Fme',
  'task/?projectId=1',
  'task_comment/?projectId=1&taskId=../2',
  'google/?code=',
  'confirm-account-suppression',
])('%s leads nowhere', (body) => {
  expect(targetOf(body)).toBeUndefined();
});
