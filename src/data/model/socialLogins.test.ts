import { expect, it } from 'vitest';
import { hasExclusiveDomain } from '.';

it.each([
  [['@harbour.example'], true],
  [['@other.example'], false],
  [[''], false],
  [[], false],
])('sends ana@harbour.example to a provider where %j must go there: %s', (domains, isExclusive) => {
  expect(hasExclusiveDomain('ana@harbour.example', domains)).toBe(isExclusive);
});
