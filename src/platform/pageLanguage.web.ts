export const setPageLanguage = (language: string) =>
  globalThis.document?.documentElement.setAttribute('lang', language);
