import { expect, it } from 'vitest';
import { getExtraData, getImpactedItems, getResponseResult } from './answers';

it.each([
  ['a result of null is a result', getResponseResult({ result: null }), null],
  ['an answer without a result is one itself', getResponseResult({ id: '1' }), { id: '1' }],
  ['no answer has no result', getResponseResult(undefined), null],
  ['nothing impacted', getImpactedItems({}), {}],
  ['one part of what is impacted', getImpactedItems({ impactedItems: { tasks: ['1'] } }, 'tasks'), ['1']],
  ['no answer impacts nothing', getImpactedItems(undefined), null],
  ['no extra data', getExtraData({} as { extraData?: { gap: number } }, 'gap'), undefined],
])('%s', (_rule, read, expected) => {
  expect(read).toEqual(expected);
});
