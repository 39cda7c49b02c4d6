import { useState } from 'react';
import { Tracker } from './tracking';

/** Keeps a value that is built anew at every drawing until a part changes that has been read. */
export const useMemoizedValue = <Value>(value: Value): Value => {
  const [memory] = useState(() => ({ tracker: new Tracker(), held: value }));
  const { tracker, held } = memory;
  memory.held = tracker.hasChanged(held, value) ? value : tracker.follow(held, value);
  return tracker.view(memory.held);
};
