import { readdirSync, readFileSync } from 'node:fs';
import { expect, it } from 'vitest';
import glyphs from '@/ui/basics/glyphs.json';
import { cutFonts, FONTS } from './cutFonts';

it('finds the fonts as `npm run fonts` cuts them, which a merge may have undone', async () => {
  const fonts = await cutFonts(glyphs);
  const files = readdirSync(FONTS).filter((file) => file.endsWith('.ttf'));
  expect(files.sort()).toEqual([...fonts.keys()].sort());
  expect(files.filter((file) => !readFileSync(`${FONTS}/${file}`).equals(fonts.get(file)!))).toEqual([]);
});
