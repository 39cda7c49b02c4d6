import { expect, test } from 'vitest';
import { createService } from '../service';
import { aMember, as, aUser, emma, world } from '../testing';

test('the members of an account come by name, oneself among them', async () => {
  const members = [
    aMember({ name: 'Élodie Martin' }),
    aMember({ name: 'Zoë Ford' }),
    aMember({ name: 'anna Berg' }),
  ];
  const { get } = as(createService({ world: world({ members }) }));
  const { result } = await get(`accounts/${emma.account}/members/`);
  expect(result.map((member: { name: string }) => member.name)).toEqual([
    'anna Berg',
    'Élodie Martin',
    'Emma Hart',
    'Zoë Ford',
  ]);
  expect(result[0].relatedUser).toBeNull();
  expect(result[2].relatedUser).toMatchObject({
    id: emma.id,
    userMember: emma.member,
    account: emma.account,
  });
});

test('an account is closed to those who are not in it', async () => {
  const tom = aUser();
  const { get } = as(createService({ world: world({ users: [tom] }) }), tom);
  expect((await get(`accounts/${emma.account}/members/`)).status).toBe(404);
  expect((await get('accounts/')).result.map((account: { id: string }) => account.id)).toEqual([tom.account]);
});
