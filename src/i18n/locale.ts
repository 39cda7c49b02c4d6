import { useSyncExternalStore } from 'react';
import { deviceLocale } from '@/platform/deviceLocale';
import { setPageLanguage } from '@/platform/pageLanguage';
import english from './en.json';
import canadianEnglish from './en-CA.json';
import britishEnglish from './en-GB.json';
import belgianFrench from './fr-BE.json';
import canadianFrench from './fr-CA.json';
import type { Translation } from './keys';
import { LANGUAGE_GROUPS, LANGUAGES } from './languages';

// English stands in for whatever another table lacks, so it is always there. Other languages load when they are
// first needed; their regions hold dates only.
const languageTables = new Map<string, object>([['en', english]]);
const languageLoaders: Record<string, () => Promise<Translation>> = {
  fr: async () => (await import('./fr.json')).default,
};
const regionTables: Record<string, object> = {
  'en-GB': britishEnglish,
  'en-CA': canadianEnglish,
  'fr-BE': belgianFrench,
  'fr-CA': canadianFrench,
};
const tableNames: readonly string[] = ['en', 'fr', ...Object.values(LANGUAGES)];

const languageOf = (locale: string) => locale.split('-', 1)[0] ?? locale;

let wantedLocale = '';
let currentLocale = '';
/** Where texts are looked up, the most specific table first. */
let tables: readonly object[] = [english];
const listeners = new Set<() => void>();

/** The current locale if there are texts for it, else its language, else American English. */
export const getLanguage = (): string =>
  [currentLocale, languageOf(currentLocale)].find((name) => tableNames.includes(name)) ?? LANGUAGES.enUS;

/** Tables that are loaded take effect before this returns. The last call wins, whatever loads first. */
export const changeLanguage = async (locale: string) => {
  wantedLocale = locale;
  const language = languageOf(locale);
  if (!languageTables.has(language) && Object.hasOwn(languageLoaders, language)) {
    languageTables.set(language, await languageLoaders[language]!());
    if (wantedLocale !== locale) return;
  }
  currentLocale = locale;
  tables = [regionTables[locale], languageTables.get(language), english].filter(
    (table) => table !== undefined,
  );
  setPageLanguage(getLanguage());
  for (const listener of listeners) listener();
};

/** Settles when the texts of the device's language are there, or can't be had and English stands in. */
export const deviceLanguageReady = changeLanguage(deviceLocale()).catch(() => undefined);

/** Whether numbers, weeks and web pages follow French habits. */
export const isFrench = () => LANGUAGE_GROUPS.FRENCH.includes(getLanguage());

const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => void listeners.delete(listener);
};

/** Draws the view again when the language changes. */
export const useLanguage = () => useSyncExternalStore(subscribe, getLanguage);

type Node = Record<string, unknown> | undefined;

/** The first value under a dotted key; each key falls back on its own. */
export const lookUp = (key: string): unknown => {
  const path = key.split('.');
  for (const table of tables) {
    const value = path.reduce<unknown>((node, name) => (node as Node)?.[name], table);
    if (value !== undefined) return value;
  }
  return undefined;
};
