import { describe, expect, test, vi } from 'vitest';
import { createService } from './service';
import { as, emma, PASSWORD, world } from './testing';

const login = (email = emma.email, password = PASSWORD) => JSON.stringify({ email, password });

describe('every request', () => {
  const signIn = { method: 'POST', path: '/auth/login/', body: login() };
  test.each([
    ['is answered', 200, { ...signIn }],
    ['needs no version', 200, { ...signIn, headers: { 'X-Api-Version': '19.4' } }],
    ['is refused below version 19', 426, { ...signIn, headers: { 'X-Api-Version': '18.9' } }],
    [
      'is refused below version 19 on unknown paths too',
      426,
      { path: '/x/', headers: { 'X-Api-Version': '18.9' } },
    ],
    ['needs a token', 401, { path: '/auth/user/' }],
    ['needs a token that is good', 401, { path: '/auth/user/', headers: { Authorization: 'Bearer no' } }],
    [
      'ignores a void token where none is needed',
      200,
      { ...signIn, headers: { Authorization: 'Bearer no' } },
    ],
    ['must be known', 404, { path: '/auth/nothing/' }],
    ['ends with a slash', 404, { path: '/global/version' }],
    ['has a largest size', 413, { ...signIn, body: login('e'.repeat(3_000_000)) }],
    ['must be JSON', 400, { ...signIn, body: '{' }],
    ['must be a record', 400, { ...signIn, body: '[]' }],
    ['must have the right types', 400, { ...signIn, body: '{"email": 1, "password": "a"}' }],
  ])('%s (%i)', async (_, status, { path, ...init }) => {
    const service = createService({ world: world(), log: () => {} });
    const response = await service.fetch(path, init);
    expect(response.status).toBe(status);
    expect(response.headers.get('Access-Control-Allow-Origin')).toBe('*');
    expect(response.headers.get('Cache-Control')).toBe('no-store');
    if (status >= 400)
      expect(await response.json()).toEqual({ message: expect.any(String), displayUserMessage: false });
  });

  test('that nobody answers is said in the log', async () => {
    const log = vi.fn();
    await createService({ world: world(), log }).fetch('/projects/7/unheard-of/', { method: 'PATCH' });
    expect(log).toHaveBeenCalledWith(expect.stringContaining('PATCH /projects/7/unheard-of/'));
  });

  test('may come from a page of any origin, with a preflight that checks nothing', async () => {
    const response = await createService({ world: world() }).fetch('/me/', {
      method: 'OPTIONS',
      headers: {
        Origin: 'https://elsewhere.example',
        'Access-Control-Request-Method': 'PATCH',
        'X-Api-Version': '1.0',
      },
    });
    expect(response.status).toBe(204);
    expect(response.headers.get('Access-Control-Allow-Methods')).toContain('PATCH');
    expect(response.headers.get('Access-Control-Allow-Headers')).toContain('X-Api-Version');
  });

  test('is refused in the language it asks for', async () => {
    const { get } = as(createService({ world: world(), log: () => {} }), emma, {
      'Accept-Language': 'fr-BE',
    });
    expect((await get('nothing/')).message).toBe("Il n'y a rien ici.");
  });
});
