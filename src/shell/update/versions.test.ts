import { expect, it } from 'vitest';
import { isNewer, readVersion } from './versions';

it.each([
  ['v2.3.1', '2.2.9', true],
  ['2.2.9', '2.2.1', false],
  ['3.0', '2.9', true],
  ['2.10', '2.9', true],
  ['18.5', '19.0', false],
  ['3b.1', '3.0', true],
  ['2', '2.0', false],
])('%s beside %s', (offered, own, isNewerOne) => {
  expect(isNewer(readVersion(offered), readVersion(own))).toBe(isNewerOne);
});
