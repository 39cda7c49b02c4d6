import { describe, expect, test } from 'vitest';
import { createService } from '../service';
import { aMember, aProject, as, aUser, emma, PASSWORD, world } from '../testing';

const tom = aUser();
const zoe = {
  firstName: 'Zoë',
  lastName: 'Ford',
  email: 'zoe@tidewell.example',
  password1: 'Secret!12',
  tosAccept: true,
};

const withMails = (given: Parameters<typeof world>[0] = {}) => {
  const service = createService({ world: world({ users: [tom], ...given }), log: () => {} });
  const post = async (path: string, body: object, headers = {}) => {
    const response = await service.fetch(`/auth/${path}/`, {
      method: 'POST',
      body: JSON.stringify(body),
      headers,
    });
    return { status: response.status, ...(response.status === 204 ? {} : await response.json()) };
  };
  const keyTo = (email: string) => service.outbox.findLast(({ to }) => to === email)!.key;
  const signIn = async (email: string, password: string) => (await post('login', { email, password })).status;
  return { service, post, keyTo, signIn, get: as(service).get };
};

describe('registration', () => {
  test('opens a workspace with an example, and a mail verifies the address', async () => {
    const { service, post, keyTo } = withMails();
    const { result } = await post('registration', zoe, { 'Accept-Language': 'fr-FR' });
    expect(result).toMatchObject({ showSurvey: true, emailAddresses: [{ verified: false }] });
    const { get } = as(service, result);
    expect((await get('me/sidebar/items/')).result).toMatchObject([
      { name: 'Exemples de projets', project: null },
      { project: { permissions: [{ profileType: 4 }] } },
    ]);
    const key = keyTo(zoe.email);
    expect((await post('registration/verify-email', { key })).status).toBe(204);
    expect((await get('auth/user/')).result.emailAddresses).toMatchObject([{ verified: true }]);
    expect((await post('registration/verify-email', { key })).status).toBe(400);
  });

  test('with the key of an invitation ties the new user to it', async () => {
    const member = aMember({ email: zoe.email });
    const project = aProject({ members: [{ who: member, level: 2 }] });
    const { service, post, keyTo } = withMails({ members: [member], projects: [project] });
    await as(service).post('me/memberships/', [{ member: member.id }]);
    const { result } = await post('registration', { ...zoe, key: keyTo(zoe.email) });
    const { get } = as(service, result);
    expect((await get('me/memberships/')).result).toMatchObject([{ status: 1, fromUser: { id: emma.id } }]);
    expect((await get(`projects/${project.id}/`)).status).toBe(200);
  });

  test.each([
    ['an empty name', 400, { firstName: ' ' }],
    ['no address', 400, { email: 'zoe' }],
    ['a weak password', 400, { password1: 'secret!12' }],
    ['terms that are not accepted', 400, { tosAccept: false }],
    ['an address that has an account', 418, { email: tom.email.toUpperCase() }],
  ])('is refused with %s', async (_, status, fields) => {
    const { service, post } = withMails();
    expect((await post('registration', { ...zoe, ...fields })).status).toBe(status);
    expect(service.state.users.size).toBe(2);
  });
});

describe('a password', () => {
  test('is reset by a mail, once, and ends all sessions', async () => {
    const { get, post, keyTo, signIn, service } = withMails();
    expect((await post('password/reset', { email: 'nobody@tidewell.example' })).status).toBe(204);
    expect(service.outbox).toEqual([]);
    await post('password/reset', { email: emma.email });
    const reset = (password1: string) =>
      post('password/reset/confirm', { uid: emma.id, token: keyTo(emma.email), password1 });
    expect((await reset('weak')).status).toBe(400);
    expect((await reset('Other!123')).status).toBe(204);
    expect((await reset('Third!123')).status).toBe(400);
    expect([await signIn(emma.email, 'Other!123'), (await get('auth/user/')).status]).toEqual([200, 401]);
  });

  test('changes for whoever knows the old one, and ends the other sessions', async () => {
    const { service, signIn } = withMails();
    service.state.tokens.set('elsewhere', emma.id);
    const { post, get } = as(service);
    const change = async (oldPassword: string, password1: string) =>
      (await post('auth/password/change/', { oldPassword, password1 })).status;
    expect([
      await change('x', 'Other!123'),
      await change(PASSWORD, PASSWORD),
      await change(PASSWORD, 'Other!123'),
    ]).toEqual([400, 400, 200]);
    expect([(await get('auth/user/')).status, service.state.tokens.has('elsewhere')]).toEqual([200, false]);
    expect(await signIn(emma.email, PASSWORD)).toBe(401);
  });
});

test('whoever deletes the account is gone, and stays a name to others', async () => {
  const project = aProject({ owner: tom, members: [{ who: emma, level: 2 }] });
  const { service, keyTo, get } = withMails({ projects: [project, aProject()] });
  const byTom = as(service, tom);
  const member = (await byTom.post(`accounts/${tom.account}/members/`, { name: 'Emma', email: emma.email }))
    .result;
  const [membership] = (await byTom.post('me/memberships/', [{ member: member.id }])).result;
  await as(service).patch(`me/memberships/${membership.id}/`, { status: 2 });
  const { remove } = as(service);
  await remove('me/', {});
  expect((await remove('me/', { key: '' })).status).toBe(400);
  expect((await remove('me/', { key: keyTo(emma.email) })).status).toBe(204);
  expect((await get('auth/user/')).status).toBe(401);
  const members = (await byTom.get(`accounts/${tom.account}/members/`)).result;
  expect(members).toMatchObject([{ name: 'Emma', relatedUser: null, inviteStatus: null }, {}]);
  expect([...service.state.projects.keys()]).toEqual([project.id]);
  expect((await byTom.get(`projects/${project.id}/members/`)).result).toHaveLength(2);
});
