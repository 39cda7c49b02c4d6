import { useCallback, useEffect, useMemo, useRef, useSyncExternalStore } from 'react';
import { storageKeys } from '@/data/manager/LocalClient';
import { useLocalClient } from './localClient';
import { logError } from './logError';

type StorageKey = keyof typeof storageKeys;

const parse = (text: string | null | undefined): unknown => {
  try {
    return JSON.parse(text ?? 'null');
  } catch {
    return null;
  }
};

const kindOf = (value: unknown) => (Array.isArray(value) ? 'list' : typeof value);

const orElse = <Value>(stored: unknown, initial: Value) =>
  stored !== null && (initial == null || kindOf(stored) === kindOf(initial)) ? (stored as Value) : initial;

type Key = StorageKey | readonly [StorageKey, id: string | undefined];

/** A text as it is kept on this device, as `[text, setText]`: undefined until it is read, null where there is none. */
export const useStoredText = (key: Key) => {
  const localClient = useLocalClient();
  const entry = typeof key === 'string' ? storageKeys[key] : `${storageKeys[key[0]]}_${key[1]}`;
  const text = useSyncExternalStore(localClient.subscribe, () => localClient.peek(entry));
  const isRead = text !== undefined;
  useEffect(() => {
    if (!isRead) localClient.get(entry).catch(logError);
  }, [localClient, entry, isRead]);
  const setText = useCallback(
    (next: string | ((text: string | null | undefined) => string)) =>
      void localClient
        .set(entry, typeof next === 'string' ? next : next(localClient.peek(entry)))
        .catch(logError),
    [localClient, entry],
  );
  return [text, setText] as const;
};

/**
 * What this device remembers, as `[value, setValue, isRead]`; with an id beside the key, for that project or user.
 * `initial` stands in until it is read, and wherever nothing of its kind was kept. A function given to `setValue`
 * gets what is kept by then, also after the view has gone.
 */
export const useStored = <Value>(key: Key, initial: Value) => {
  const [text, setText] = useStoredText(key);
  const stored = useMemo(() => parse(text), [text]);
  const first = useRef(initial);
  const setValue = useCallback(
    (next: Value | ((kept: Value) => Value)) =>
      setText((kept) => {
        const value = next instanceof Function ? next(orElse(parse(kept), first.current)) : next;
        return JSON.stringify(value ?? null);
      }),
    [setText],
  );
  return [orElse(stored, initial), setValue, text !== undefined] as const;
};
