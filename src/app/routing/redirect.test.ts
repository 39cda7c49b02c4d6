import type { Location } from 'react-router';
import { expect, it } from 'vitest';
import { routeTypeEnum } from '@/shell/routeRecord';
import { redirectFrom } from './redirect';

const { ALL, AUTH, NOT_AUTH } = routeTypeEnum;
const at = (pathname: string, state: unknown = null): Location => ({
  pathname,
  search: '',
  hash: '',
  key: '1',
  state,
});
const agenda = at('/user/agenda', { from: 'buzz' });
const linked = at('/user', { deeplinkArgs: {} });
const ended = { loggedOut: true, sessionEnded: true };
const emma = { id: 'emma' };
const login = '/login';

it.each([
  ['a guest at a private place', agenda, AUTH, {}, { pathname: login, state: { target: agenda } }],
  ['a guest at home', at('/'), AUTH, {}, { pathname: login, state: null }],
  ['who has just signed out', agenda, AUTH, { loggedOut: true }, { pathname: login, state: null }],
  ['who has signed out after a link', linked, AUTH, { loggedOut: true }, { pathname: login, state: null }],
  ['whose session has ended', agenda, AUTH, ended, { pathname: login, state: null }],
  ['whose link has found it ended', linked, AUTH, ended, { pathname: login, state: { target: linked } }],
  ['who has signed in', at(login, { target: agenda }), NOT_AUTH, emma, agenda],
  ['who has signed in without a target', at(login), NOT_AUTH, emma, { pathname: '/' }],
  ['a user at a private place', agenda, AUTH, emma, null],
  ['a guest at the login', at(login), NOT_AUTH, {}, null],
  ['anybody at an open place', at('/need-update'), ALL, {}, null],
])('%s', (_, location, type, user, expected) => {
  expect(redirectFrom(location, type, user)).toEqual(expected);
});
