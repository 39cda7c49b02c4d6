/** The languages that a user can choose. */
export const LANGUAGES = {
  enUS: 'en-US',
  enGB: 'en-GB',
  enCA: 'en-CA',
  frFR: 'fr-FR',
  frBE: 'fr-BE',
  frCA: 'fr-CA',
} as const;

export const LANGUAGE_GROUPS: Record<'ENGLISH' | 'FRENCH', readonly string[]> = {
  ENGLISH: [LANGUAGES.enUS, LANGUAGES.enGB, LANGUAGES.enCA],
  FRENCH: [LANGUAGES.frFR, LANGUAGES.frBE, LANGUAGES.frCA],
};
