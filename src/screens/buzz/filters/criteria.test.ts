import { expect, test } from 'vitest';
import { getSaving, getSelectedOptions } from './criteria';

const seen = (value: boolean[], mode = 'or') => ({ field: 'seen', type: 'in', mode, value });
const types = (...value: string[]) => ({ field: 'buzz_type', type: 'in', mode: 'or', value });

const last = { id: 'last', name: null, isDefault: true, filter: { and: [seen([true])] } };
const news = {
  id: 'news',
  name: 'News',
  isDefault: false,
  filter: { and: [types('oc'), seen([true], 'with')] },
};
const plans = { id: 'plans', name: 'Plans', isDefault: false, filter: { and: [types('otp')] } };

const unread = { and: [seen([false])] };
const unreadOfNews = { and: [seen([false], 'with')] };

test.each([
  ['the first time', [news], {}, { isDefault: true, filter: unread }],
  ['without a name', [news, last], { edited: news }, { filterId: 'last', filter: unread }],
  ['under a new name', [news, last], { name: 'Mine ', edited: last }, { name: 'Mine ', filter: unread }],
  ['under a known name', [news, last], { name: 'NEWS' }, { filterId: 'news', filter: unreadOfNews }],
  [
    'renamed',
    [news, plans],
    { name: 'Plans', edited: news },
    { filterId: 'news', name: 'Plans', filter: unreadOfNews },
  ],
])('what is sent for a filter %s', (_, filters, choice, saving) => {
  expect(getSaving(filters, { seen: [false], buzzTypeCode: [] }, choice)).toEqual(saving);
});

test('what is read from a filter is saved again, the state first', () => {
  expect(getSaving([], getSelectedOptions(news), {}).filter).toEqual({ and: [seen([true]), types('oc')] });
});
