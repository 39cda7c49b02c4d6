import { useEffect, useEffectEvent, useState } from 'react';
import type { Saving } from '@/shell/wasSaved';
import { useChangedText } from '../forms/useChangedText';
import { useOpenChange } from './useOpenChange';

/** The text of a window. It opens with the owner's value, or once with the text that was not saved last time. */
export const useEditedText = (isOpen: boolean, value: string, keptAs?: string) => {
  const [text, setText] = useState(value);
  const [restored, setRestored] = useState<string>();
  const unsaved = useChangedText(keptAs);
  useOpenChange(isOpen, (opens) => {
    if (!opens) return;
    setText(unsaved.text ?? value);
    setRestored(unsaved.text);
  });
  const takeOver = useEffectEvent(() => unsaved.text !== undefined && unsaved.discard());
  useEffect(() => {
    if (isOpen) takeOver();
  }, [isOpen]);
  return {
    text,
    setText,
    // An answer that was lost may have said that it was saved.
    isRefused: text === restored && text !== value,
    send: (save: (text: string) => Saving) => void unsaved.send(text, save),
  };
};
