import type { Steps, Storing } from '@/data/manager/records';

/** Stores so many items in each step, which may have steps of its own. A list that fits into one makes no step of its own. */
export function* inSteps<Item>(items: readonly Item[], inStep: number, store: Storing<Item[]>): Steps {
  for (let first = 0; first < items.length; first += inStep) {
    const steps = store(items.slice(first, first + inStep));
    if (steps) yield* steps;
    if (items.length > inStep) yield;
  }
}
