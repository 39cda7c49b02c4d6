import type { Steps } from '@/data/manager/records';

/** Stores so many items in each step. A list that fits into one makes no step of its own. */
export function* inSteps<Item>(items: readonly Item[], inStep: number, store: (some: Item[]) => void): Steps {
  for (let first = 0; first < items.length; first += inStep) {
    store(items.slice(first, first + inStep));
    if (items.length > inStep) yield;
  }
}
