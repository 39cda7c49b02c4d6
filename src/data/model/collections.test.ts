/*
 * Checks that the collection list agrees with the key constants, and the country lists with each
 * other.
 */
import { expect, it } from 'vitest';
import { CollectionKeys, collectionsDefs } from '.';
import { COUNTRIES_EN, COUNTRIES_FR } from './countries';

it('names every collection once', () => {
  const keys = collectionsDefs.map(({ key }) => key);
  // Catches a collection dropped from both places at once, which the comparison below would not
  // notice.
  expect(keys).toHaveLength(50);
  expect([...keys].sort()).toEqual(Object.values(CollectionKeys).sort());
});

it('lists the same regions in the order of either language', () => {
  expect(Object.keys(COUNTRIES_FR).sort()).toEqual(Object.keys(COUNTRIES_EN).sort());
  for (const [language, countries] of Object.entries({ en: COUNTRIES_EN, fr: COUNTRIES_FR })) {
    const names = Object.values(countries);
    // Object keys keep their written order, so this fails when a name is added out of its
    // language's alphabetical place.
    expect(names).toEqual([...names].sort(new Intl.Collator(language).compare));
  }
});
