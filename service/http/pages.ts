import type * as Server from '@/data/model/server';
import { malformed, notFound } from './refusals';

const MAX_SIZE = 600;

const wholeNumber = (query: Record<string, string | undefined>, key: string, absent: number) => {
  const value = query[key] === undefined ? absent : Number(query[key]);
  if (!Number.isInteger(value) || value < 1) throw malformed(`${key} is no whole number above 0`);
  return value;
};

/** The part of a list that a query asks for. Only the items of that page are put together. */
export const page = <Item, Answered>(
  items: readonly Item[],
  query: Record<string, string | undefined>,
  answer: (item: Item) => Answered,
  sizeKey: 'page_size' | 'size' = 'page_size',
): Server.Page<Answered> => {
  const number = wholeNumber(query, 'page', 1);
  const size = wholeNumber(query, sizeKey, 50);
  if (size > MAX_SIZE) throw malformed(`${sizeKey} is above ${MAX_SIZE}`);
  const start = (number - 1) * size;
  if (number > 1 && start >= items.length) throw notFound();
  const end = start + size;
  return {
    count: items.length,
    next: end < items.length ? number + 1 : null,
    results: items.slice(start, end).map(answer),
  };
};
