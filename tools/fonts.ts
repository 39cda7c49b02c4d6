// Cuts the fonts of assets/fonts out of their packages, and writes the map of glyphs.
// `npm run fonts -- alarm community:pin` adds these two; a glyph that the code no longer names is dropped.
import { globSync, readFileSync, writeFileSync } from 'node:fs';
import { cutFonts, FONTS, findGlyph } from './cutFonts';

const MAP = 'src/ui/basics/glyphs.json';

const code = globSync('src/**/*.{ts,tsx}')
  .filter((file) => !/\.(test|fixtures)\./.test(file))
  .map((file) => readFileSync(file, 'utf8'))
  .join();
const isNamed = (name: string) => new RegExp(`['":]${name.split(':').at(-1)}['"]`).test(code);

// Read as text, so that both sides of a conflict are kept.
const present = [...readFileSync(MAP, 'utf8').matchAll(/"(.+?)"/g)].map(([, name]) => name!);
const names = [...present.filter(isNamed), ...process.argv.slice(2)].sort();
const glyphs = Object.fromEntries(names.map((name) => [name, findGlyph(name)]));

for (const [file, font] of await cutFonts(glyphs)) writeFileSync(`${FONTS}/${file}`, font);
writeFileSync(MAP, `${JSON.stringify(glyphs, null, 2)}\n`);
