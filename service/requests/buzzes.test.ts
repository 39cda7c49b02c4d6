import { expect, test } from 'vitest';
import { sendBuzz } from '../changes/buzzes';
import { createService } from '../service';
import { aMember, aProject, as, aUser, emma, world } from '../testing';

const tom = aUser();
const anna = aMember();
const project = aProject({ name: 'House', members: [{ who: tom, level: 2 }] });

const withBuzzes = (...types: string[]) => {
  const state = world({ users: [tom], members: [anna], projects: [project] });
  for (const buzzType of types) sendBuzz(state, [emma.id], { buzzType, fromUser: tom.id });
  const service = createService({ world: state });
  const client = as(service);
  const shown = async (query = '') => {
    const { results } = (await client.get(`me/notifications/${query}`)).result;
    return results.map(
      ({ buzzType, seen }: { buzzType: string; seen: boolean }) => buzzType + (seen ? '' : '!'),
    );
  };
  const ids = state.users.get(emma.id)!.buzzes.map((buzz) => buzz.id);
  const unseen = async () => (await client.get('me/notifications/unseen-count/')).result.unseenCount;
  return { ...client, service, shown, ids, unseen };
};

test('buzzes are marked as seen and deleted, one by one or together', async () => {
  const { patch, remove, shown, ids, unseen } = withBuzzes('a', 'b', 'c', 'd');
  await patch(`me/notifications/${ids[0]}/`, { seen: true });
  await patch('me/notifications/bulk-action/', { buzz: ids.slice(0, 2) });
  expect([await unseen(), await shown()]).toEqual([2, ['d', 'c', 'b!', 'a!']]);
  await remove(`me/notifications/${ids[0]}/`);
  await remove('me/notifications/bulk-action/', { buzz: ids.slice(1, 3) });
  expect(await shown()).toEqual(['a!']);
  expect((await remove('me/notifications/bulk-action/', { buzz: [] })).status).toBe(400);
});

test('saved filters choose among them, and the latest default one is the only one', async () => {
  const { post, patch, get, ids, shown } = withBuzzes('a', 'b', 'a');
  await patch(`me/notifications/${ids[0]}/`, { seen: true });
  const is = (field: string, value: unknown[]) => ({ field, type: 'in', mode: 'or', value });
  const save = async (...and: object[]) =>
    (await post('me/notifications/filters/', { isDefault: true, filter: { and } })).result.id;
  const type = await save(is('buzz_type', ['a']));
  expect(await shown(`?filter=${type}`)).toEqual(['a', 'a!']);
  const both = await save(is('buzz_type', ['a']), is('seen', [false]));
  expect(await shown(`?filter=${both}`)).toEqual(['a!']);
  expect((await get('me/notifications/filters/')).result.map(({ id }: { id: string }) => id)).toEqual([both]);
  expect((await post('me/notifications/filters/', { filter: { and: [{ field: 'seen' }] } })).status).toBe(
    400,
  );
});

test('one writes to people who have an account', async () => {
  const { post, service } = withBuzzes();
  const body = { members: [tom.member, anna.id], description: 'Look!', project: project.id };
  expect((await post('me/buzz/', body)).result).toMatchObject({
    toUsers: [{ id: tom.id }],
    project: { name: 'House' },
  });
  expect((await as(service, tom).get('me/notifications/')).result.results).toMatchObject([
    { buzzType: 'uu', fromUser: { id: emma.id }, description: 'Look!' },
  ]);
  expect((await post('me/buzz/', { members: [anna.id] })).status).toBe(400);
});
