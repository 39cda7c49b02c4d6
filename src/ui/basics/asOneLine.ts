/** A long name wraps in its editor, where the return key then makes line breaks. */
export const asOneLine = (text: string) =>
  text
    .split(/[\r\n]+/)
    .filter(Boolean)
    .join(' ');
