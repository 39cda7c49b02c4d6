/** The letters of the main bold font, under their widths in hundredths of its size, rounded up. */
const LETTERS = {
  25: "!',.:;’",
  30: ' \u00a0Iij|îï',
  35: '/\\l',
  40: '()J[]frt',
  45: '"-',
  50: '*?_cszç«»',
  55: 'aekvxyàâéèêë',
  60: '#$+0123456789EFLbdhnopquôùûüÉ',
  70: 'SgTYZBCKPRX',
  80: '&AGNUVDHOQ…',
  95: 'Mmw%@',
  115: 'W',
};
const widths = new Map(
  Object.entries(LETTERS).flatMap(([width, letters]) => [...letters].map((letter) => [letter, +width / 100])),
);

/** From there on, signs are square: those of East Asia, and emoji. */
const FIRST_WIDE_SIGN = '\u2600';

const widthOf = (text: string) => {
  let sum = 0;
  for (const letter of text) sum += widths.get(letter) ?? (letter < FIRST_WIDE_SIGN ? 0.75 : 1.25);
  return sum;
};

const SPACE = widthOf(' ');

/** How many lines a text takes at most, where a line is so many times the size of its font. */
export function countLines(text: string, room: number) {
  let lines = 0;
  for (const paragraph of text.split('\n')) {
    let left = 0;
    for (const word of paragraph.split(' ')) {
      const width = widthOf(word);
      if (SPACE + width <= left) {
        left -= SPACE + width;
      } else {
        const taken = Math.max(1, Math.ceil(width / room));
        lines += taken;
        left = taken * room - width;
      }
    }
  }
  return lines;
}
