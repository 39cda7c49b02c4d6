import { expect, test } from 'vitest';
import { createService } from '../service';
import { as, emma, world } from '../testing';

const choice = (origin = 'http://localhost:8081') =>
  `/sign-in/google/?${new URLSearchParams({ origin, state: 's', user: emma.id })}`;

test('a provider’s code signs its user in, once and only with that provider', async () => {
  const service = createService({ world: world() });
  const [, code] = /code: '(.+?)'/.exec(await (await service.fetch(choice())).text())!;
  const { patch } = as(service);
  expect((await patch('auth/connectors/outlook/', { code })).status).toBe(400);
  expect((await patch('auth/connectors/google/', { code })).result.id).toBe(emma.id);
  expect((await patch('auth/connectors/google/', { code })).status).toBe(400);
});

test.each([
  ['where other machines can reach the service', false, undefined],
  ['for a page from elsewhere', true, 'https://elsewhere.example'],
])('no provider is played %s', async (_, isLocal, origin) => {
  const service = createService({ world: world(), isLocal });
  expect((await service.fetch(choice(origin))).status).toBe(403);
  expect(service.state.signInCodes.size).toBe(0);
});
