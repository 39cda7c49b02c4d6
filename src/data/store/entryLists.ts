import type { Id } from '@/data/model/server';

// Lists that an entity holds whole, not by their ids.

interface Entry {
  id: Id;
}
type List<Item> = readonly Item[] | undefined;

export const withoutEntries = <Item extends Entry>(list: List<Item>, ids: readonly Id[]) =>
  (list ?? []).filter(({ id }) => !ids.includes(id));

/** They come last, and once, although a load may have brought them already. */
export const withEntries = <Item extends Entry>(list: List<Item>, added: readonly Item[]) => [
  ...withoutEntries(
    list,
    added.map(({ id }) => id),
  ),
  ...added,
];

export const withChangedEntry = <Item extends Entry>(
  list: List<Item>,
  id: Id,
  fields: Partial<NoInfer<Item>>,
) => (list ?? []).map((entry) => (entry.id === id ? { ...entry, ...fields } : entry));
