import { expect, it } from 'vitest';
import { MISSING, updateVerdict, writeJson } from './debugTexts';

it.each([
  ['2.10', '2.9.4', 'True'],
  ['2.9.5', '2.9.4', 'False'],
  ['3', '2.9', MISSING],
  [undefined, '2.9', MISSING],
])('says whether %s in the store outdates %s', (storeVersion, appVersion, verdict) => {
  expect(updateVerdict(storeVersion, appVersion)).toBe(verdict);
});

it('writes a part of a payload twice, and a cycle not at all', () => {
  const data = { id: 1 };
  const payload: Record<string, unknown> = { data, again: [data] };
  payload.inner = { payload, id: 1 };
  expect(writeJson(payload)).toBe('{"data":{"id":1},"again":[{"id":1}],"inner":{"id":1}}');
});
