import { fontSizes, scaling } from '@/ui/theme';
import { ICON_SIZE } from '../BuzzIcon';
import type { Card } from '../kinds';
import { countLines } from './textLines';

// The heights of cards are worked out and not measured, so that a list of thousands opens at any of them.

const { moderateScale, textScale } = scaling;

export const CHECKBOX_WIDTH = moderateScale(48);
export const CARD_MARGIN = moderateScale(10);
export const CARD_PADDING = moderateScale(10);
export const DAY_PADDING = moderateScale(14);
export const GAP = moderateScale(6);
const FRAME = 2 * (CARD_PADDING + 1);

const font = (fontSize: number) => ({ fontSize, lineHeight: Math.ceil(fontSize * 1.35) });
export const fonts = {
  day: font(fontSizes.XLX),
  title: font(fontSizes.XL),
  body: font(fontSizes.LXXXL),
  hour: font(fontSizes.LXXL),
};
type Font = (typeof fonts)['title'];

const FOOTER_HEIGHT = Math.ceil(fonts.hour.lineHeight * textScale);
/** A button stands beside the hour, and needs more room than that. */
const BUTTON_ROOM = moderateScale(14);

/** A title tells what happened and ends on the task's name, so only one with an endless name is cut. */
const MOST_LINES = { title: Math.ceil(7 * textScale), body: Math.ceil(3 * textScale) };

const roomFor = ({ fontSize }: Font, width: number) => width / (fontSize * textScale);

const linesOf = (text: string, font: Font, width: number, most: number) =>
  Math.min(most, countLines(text, roomFor(font, width)));

const heightOf = (lines: number, { lineHeight }: Font) => Math.ceil(lines * lineHeight * textScale);

export const getDayHeight = (label: string, windowWidth: number) =>
  2 * CARD_MARGIN + heightOf(linesOf(label, fonts.day, windowWidth - 2 * DAY_PADDING, 2), fonts.day);

/** How many lines each text of a card gets, and how high its row is with them. */
export const layOutCard = ({ title, body, button }: Card, windowWidth: number) => {
  const width = windowWidth - CHECKBOX_WIDTH - CARD_MARGIN - FRAME;
  const titleWidth = width - ICON_SIZE - GAP;
  const titleLines = linesOf(title, fonts.title, titleWidth, MOST_LINES.title);
  const bodyLines = body.map(({ text }) => linesOf(text, fonts.body, width, MOST_LINES.body));
  const header = Math.max(ICON_SIZE, heightOf(titleLines, fonts.title));
  const texts = bodyLines.reduce(
    (sum, lines) => sum + heightOf(lines, fonts.body),
    body.length > 0 ? GAP : 0,
  );
  const footer = GAP + FOOTER_HEIGHT + (button ? BUTTON_ROOM : 0);
  return { titleLines, bodyLines, height: FRAME + header + texts + footer + CARD_MARGIN };
};
