import { useState } from 'react';

/** Resets what a window holds before it is drawn, so that it opens with the owner's values and not with those left last time. */
export const useOpenChange = (isOpen: boolean, onChange: (isOpen: boolean) => void) => {
  const [wasOpen, setWasOpen] = useState(false);
  if (isOpen === wasOpen) return;
  setWasOpen(isOpen);
  onChange(isOpen);
};
