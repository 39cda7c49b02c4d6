/** The screen readers of phones speak the language of the phone. */
export const setPageLanguage = (_language: string) => {};
