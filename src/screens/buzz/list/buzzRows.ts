import { selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import type { Buzz } from '@/data/model';
import type { Id } from '@/data/model/server';
import { getBuzzList } from '@/data/store/accounts/buzzLists';
import { derived } from '@/data/store/derived';
import { formatDate } from '@/data/time';
import type { KnownRow } from '@/ui/lists/rowWindow';
import { dayLabel } from '../dayLabel';
import { getCard } from '../kinds';
import { getDayHeight, layOutCard } from './cardLayout';

export type BuzzRow = KnownRow & ({ title: string } | { buzzId: Id });

/** What the height of a card depends on. */
interface Layout {
  width: number;
  language: string;
}

const toEntry = derived((buzz: Buzz, { width }: Layout) => {
  const card = getCard(buzz);
  const date = new Date(buzz.createdAt);
  const row = card && { key: buzz.id, buzzId: buzz.id, height: layOutCard(card, width).height };
  return { row, date, time: date.getTime(), day: formatDate(date) };
});

/** The loaded buzzes that have a card, newest first, under their days. */
export const getBuzzRows = selector(({ store, param }: { store: Store; param: Layout }) => {
  const { ids, left } = getBuzzList(store, 'received');
  const entries = store.collections
    .get('buzzs')
    .getEntities(ids)
    .map((buzz) => toEntry(buzz, param))
    .sort((one, other) => other.time - one.time);
  const rows: BuzzRow[] = [];
  const buzzIds: Id[] = [];
  let lastDay: string | undefined;
  for (const { row, date, day } of entries) {
    if (!row) continue;
    if (day !== lastDay) {
      const title = dayLabel(date, store.now);
      rows.push({ key: day, title, height: getDayHeight(title, param.width) });
    }
    lastDay = day;
    rows.push(row);
    buzzIds.push(row.buzzId);
  }
  return { rows, buzzIds, hasMore: left > 0 };
});

/** Whether the list ends within so many points below the row on top. */
export const endsWithin = (rows: readonly KnownRow[], topKey: string | undefined, reach: number) => {
  let below = 0;
  for (let index = rows.length - 1; index >= 0; index--) {
    below += rows[index]!.height;
    if (below > reach) return false;
    if (rows[index]!.key === topKey) return true;
  }
  return true;
};
