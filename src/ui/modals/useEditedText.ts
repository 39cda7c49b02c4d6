import { useEffect, useState } from 'react';
import { useKeptState } from '@/shell/keptPlaces';
import { type Saving, wasSaved } from '@/shell/wasSaved';
import { useOpenChange } from './useOpenChange';

/**
 * The text of a window. It opens with the owner's value, or once with the text that was not saved last time, which under
 * a name also waits for a user who has left the screen.
 */
export const useEditedText = (isOpen: boolean, value: string, keptAs?: string) => {
  const [text, setText] = useState(value);
  const [restored, setRestored] = useState<string>();
  const [unsaved, setUnsaved] = useKeptState<string | undefined>(keptAs, () => undefined);
  useOpenChange(isOpen, (opens) => {
    if (!opens) return;
    setText(unsaved ?? value);
    setRestored(unsaved);
  });
  useEffect(() => {
    if (isOpen) setUnsaved(undefined);
  }, [isOpen, setUnsaved]);
  const keepUnlessSaved = async (saving: Saving) => setUnsaved((await wasSaved(saving)) ? undefined : text);
  return { text, setText, isRefused: text === restored, keepUnlessSaved };
};
