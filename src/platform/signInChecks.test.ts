import { expect, it } from 'vitest';
import { codeOfReturn, hasNonce } from './signInChecks';

it.each([
  ['app://back/?code=a%2Fb&state=mine#', 'a/b'],
  ['app://back/?code=a&state=other', undefined],
  ['app://back/?code=a', undefined],
  ['app://back/?error=access_denied&state=mine', undefined],
  ['app://back/', undefined],
])('%s gives the code %s', (url, code) => {
  expect(codeOfReturn(url, 'mine')).toBe(code);
});

it('takes only a token that holds the nonce', () => {
  const tokenOf = (claims: object) =>
    `head.${Buffer.from(JSON.stringify(claims)).toString('base64url')}.sign`;
  const tokens = [
    tokenOf({ nonce: 'mine', name: '???>>>' }),
    tokenOf({ nonce: 'other' }),
    tokenOf({}),
    'text',
  ];
  expect(tokens.map((token) => hasNonce(token, 'mine'))).toEqual([true, false, false, false]);
});
