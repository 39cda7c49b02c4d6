import { FIXED_NAME_LINES, scaling, TOUCH_SIZE } from '@/ui/theme';

const { moderateScale, textScale } = scaling;

export const MARGIN = moderateScale(12);
/** Large texts need two lines for the name of a day. */
export const DAY_HEIGHT = Math.max(TOUCH_SIZE, Math.ceil(moderateScale(44) * textScale));

export const LINE_HEIGHT = moderateScale(19);
export const ENTRY_GAP = moderateScale(6);
export const ENTRY_PADDING = moderateScale(6);

/** With room for the circle, however few lines there are beside the name. */
export const getEntryHeight = (otherLines: number) =>
  Math.ceil(Math.max((otherLines + FIXED_NAME_LINES) * textScale, 2.5) * LINE_HEIGHT) +
  2 * (ENTRY_PADDING + 1) +
  ENTRY_GAP;
