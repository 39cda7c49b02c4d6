/*
 * Checks the sign-in by a played provider: first the whole way from the page to a session, then
 * the conditions under which the page must refuse. Codes are read from the page as a browser
 * script would pass them on.
 */
import { expect, test } from 'vitest';
import { createService } from '../service';
import { as, emma, world } from '../testing';

const choice = (origin = 'http://localhost:8081') =>
  `/sign-in/google/?${new URLSearchParams({ origin, state: 's', user: emma.id })}`;

test('a provider’s code signs its user in, once and only with that provider', async () => {
  const service = createService({ world: world() });
  const [, code] = /code: '(.+?)'/.exec(await (await service.fetch(choice())).text())!;
  const { patch } = as(service);
  // The wrong provider comes first on purpose: its refusal must leave the code unspent, or the
  // next line would fail.
  expect((await patch('auth/connectors/outlook/', { code })).status).toBe(400);
  expect((await patch('auth/connectors/google/', { code })).result.id).toBe(emma.id);
  expect((await patch('auth/connectors/google/', { code })).status).toBe(400);
});

const elsewhere = 'https://elsewhere.example';

test.each([
  { when: 'where other machines can reach the service', isLocal: false },
  { when: 'for a page from elsewhere', address: choice(elsewhere) },
  { when: 'for a script from elsewhere that names a local page', headers: { Origin: elsewhere } },
  { when: 'under a foreign name of this machine', address: `http://elsewhere.example:4190${choice()}` },
])('no provider is played $when', async ({ isLocal, address = choice(), headers }) => {
  const service = createService({ world: world(), isLocal });
  expect((await service.fetch(address, { headers })).status).toBe(403);
  // The refusal has to come before a code is made, not merely hide it from the answer.
  expect(service.state.signInCodes.size).toBe(0);
});
