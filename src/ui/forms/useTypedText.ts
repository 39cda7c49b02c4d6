import { useEffect, useRef, useState } from 'react';

/**
 * The text of a field that is saved by leaving it, also by leaving its screen. It shows what is stored until something is
 * typed, and what was typed whatever arrives meanwhile. Where nothing was typed, nothing is saved.
 */
export const useTypedText = (stored: string, save: (text: string) => void) => {
  const [shown, show] = useState<string>();
  const latest = useRef({ save, typed: shown });
  latest.current.save = save;

  const [{ type, leave, discard }] = useState(() => {
    const type = (text: string | undefined) => {
      latest.current.typed = text;
      show(text);
    };
    const leave = () => {
      const { typed, save } = latest.current;
      type(undefined);
      if (typed !== undefined) save(typed);
    };
    return { type: (text: string) => type(text), leave, discard: () => type(undefined) };
  });
  useEffect(() => leave, [leave]);

  return { text: shown ?? stored, type, leave, discard };
};
