import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';

export const FONTS = 'assets/fonts';

const require = createRequire(import.meta.url);
const subsetFont: (font: Buffer, text: string, options: object) => Promise<Buffer> = require('subset-font');

const isCommunityGlyph = (name: string) => name.startsWith('community:');

const ICONS = '@expo/vector-icons/build/vendor/react-native-vector-icons';
const PLAIN_TYPESETTING = ['calt', 'ccmp', 'kern', 'liga', 'locl', 'mark', 'mkmk'];
const COPYRIGHT_AND_LICENCE = [0, 13, 14];

const textFonts = {
  'Nunito-ExtraLight': '200ExtraLight',
  'Nunito-Light': '300Light',
  'Nunito-Regular': '400Regular',
  'Nunito-Italic': '400Regular_Italic',
  'Nunito-SemiBold': '600SemiBold',
  'Nunito-Bold': '700Bold',
  'Nunito-ExtraBold': '800ExtraBold',
};

const range = (first: number, last: number) => Array.from({ length: last - first + 1 }, (_, n) => first + n);

// Other scripts are drawn in the system's font.
const latin = [
  ...range(0x20, 0x17f), // the languages of Europe
  ...range(0x218, 0x21b), // but for these of Romanian
  ...range(0x300, 0x328), // accents by themselves, as in the names of files
  ...range(0x2000, 0x206f), // spaces, dashes, quotes
  ...range(0x20a0, 0x20bf), // currencies
  0x2122, // trade mark
  0x2212, // minus
];

export const findGlyph = (name: string): number => {
  const set = isCommunityGlyph(name) ? 'MaterialCommunityIcons' : 'MaterialIcons';
  const codePoint = require(`${ICONS}/glyphmaps/${set}.json`)[name.split(':').at(-1)!];
  if (!codePoint) throw new Error(`${set} has no glyph "${name}".`);
  return codePoint;
};

const cut = (source: string, codePoints: number[], keepFeatures: string[]) =>
  subsetFont(readFileSync(require.resolve(source)), String.fromCodePoint(...codePoints), {
    preserveNameIds: COPYRIGHT_AND_LICENCE,
    keepFeatures,
  });

/** Each font under the name of its file. */
export const cutFonts = async (glyphs: Record<string, number>) => {
  const fonts = new Map<string, Buffer>();
  for (const [family, style] of Object.entries(textFonts)) {
    fonts.set(
      `${family}.ttf`,
      await cut(`@expo-google-fonts/nunito/${style}/Nunito_${style}.ttf`, latin, PLAIN_TYPESETTING),
    );
  }
  for (const [set, isCommunity] of [
    ['MaterialIcons', false],
    ['MaterialCommunityIcons', true],
  ] as const) {
    const names = Object.keys(glyphs).filter((name) => isCommunityGlyph(name) === isCommunity);
    const codePoints = names.map((name) => glyphs[name]!);
    fonts.set(`${set}.ttf`, await cut(`${ICONS}/Fonts/${set}.ttf`, codePoints, []));
  }
  return fonts;
};
