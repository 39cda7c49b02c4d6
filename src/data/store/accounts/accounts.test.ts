import { expect, test } from 'vitest';
import { emma, signedIn, world } from '@/testing/signedIn';
import { setSubscriptions } from './accounts';
import { fetchBadges, fetchMyBadges, getUserBadges } from './badges.records';
import { getParamAccountId, getParamAccountIdIfUnset } from './currentUser';
import { setMember } from './members';

test('organisations that come later stand first, each once', async () => {
  const { store } = (await signedIn(world())).app;
  store.root.setEntity({ subscriptionsIds: ['a', 'c'] });
  setSubscriptions(
    store,
    ['b', 'c'].map((id) => ({ id, accounts: [{ id: `of-${id}`, name: id }] })) as never,
  );
  expect(store.root.getEntity().subscriptionsIds).toEqual(['b', 'c', 'a']);
  expect(store.collections.get('subscriptions').getEntity('b')).toEqual({
    id: 'b',
    accountIds: ['of-b'],
    customSettings: {},
    customFields: [],
  });
  expect(store.collections.get('accounts').getEntity('of-b')).toMatchObject({ name: 'b' });
  setSubscriptions(store, null);
  setSubscriptions(store, [{ id: 'b', accounts: null }] as never);
  expect(store.root.getEntity().subscriptionsIds).toEqual(['b', 'c', 'a']);
});

test('a member keeps what is known of the user behind, as long as it is the same one', async () => {
  const { store } = (await signedIn(world())).app;
  const { calendar } = store.root.getEntity();
  const id = 'anna';
  const getHours = () => store.collections.get('members').getEntity(id)?.relatedUser?.workHours;
  setMember(store, { id, relatedUser: { id: 'tom', calendar, offDays: [] } as never });
  const hours = getHours();
  setMember(store, { id, relatedUser: { id: 'tom', name: 'Tom' } as never });
  expect(hours).toBeDefined();
  expect(getHours()).toBe(hours);
  setMember(store, { id, relatedUser: { id: 'luc' } as never });
  expect(getHours()).toBeUndefined();
  setMember(store, { id, relatedUser: null });
  expect(store.collections.get('members').getEntity(id)?.relatedUser).toBeNull();
});

test('some records always work on the current account, others on the one that they are given', async () => {
  const { store } = (await signedIn(world())).app;
  const context = { store, rawParam: { accountId: 'other', memberId: 'm' } };
  expect(getParamAccountId(context)).toEqual({ accountId: emma.account, memberId: 'm' });
  expect(getParamAccountIdIfUnset(context)).toEqual({ accountId: 'other', memberId: 'm' });
  expect(getParamAccountIdIfUnset({ store, rawParam: { accountId: '' } })).toEqual({
    accountId: emma.account,
  });
});

test('earned badges find their entry in the catalogue once it is there', async () => {
  const { app } = await signedIn(world());
  await app.fetch(fetchMyBadges());
  const [first] = app.select(getUserBadges()).myBadges;
  expect(first!.badge).toBeUndefined();
  await app.fetch(fetchBadges());
  expect(app.select(getUserBadges()).myBadges[0]).toMatchObject({
    ...first,
    badge: { badgeId: first!.badgeId },
  });
});
