import { useState } from 'react';
import { type Saving, wasSaved } from '@/shell/wasSaved';
import { useOpenChange } from './useOpenChange';

/** The text of a window. It opens with the owner's value, or once with the text that was not saved last time. */
export const useEditedText = (isOpen: boolean, value: string) => {
  const [text, setText] = useState(value);
  const [restored, setRestored] = useState<string>();
  const [unsaved, setUnsaved] = useState<string>();
  useOpenChange(isOpen, (opens) => {
    if (!opens) return;
    setText(unsaved ?? value);
    setRestored(unsaved);
    setUnsaved(undefined);
  });
  const keepUnlessSaved = async (saving: Saving) => setUnsaved((await wasSaved(saving)) ? undefined : text);
  return { text, setText, isRefused: text === restored, keepUnlessSaved };
};
