import { useLayoutEffect, useState } from 'react';
import type { EchoedProps } from './useEcho';

/**
 * A field in a window gets its value a drawing or two after the keystroke, and keeps what was typed until then.
 * React Native would write the old text back in between, which moves the caret and ends a word's composition.
 */
export const useEcho = ({ value, onChangeText }: EchoedProps): EchoedProps => {
  // One object a keystroke: a text that is told twice has to end twice.
  const [echo, setEcho] = useState<{ text: string }>();
  useLayoutEffect(() => {
    if (echo) queueMicrotask(() => setEcho((latest) => (latest === echo ? undefined : latest)));
  }, [echo]);

  if (value === undefined) return {};
  return {
    value: echo?.text ?? value,
    onChangeText: (text) => {
      setEcho({ text });
      onChangeText?.(text);
    },
  };
};
