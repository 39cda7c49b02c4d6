export { xdateEn, xdateFr } from './calendarNames';
export { formatNumber, l } from './formats';
export type { DateFormatKey, PluralKey, TextKey } from './keys';
export { LANGUAGE_GROUPS, LANGUAGES, type Language } from './languages';
export { changeLanguage, deviceLanguageReady, getLanguage, isFrench, useLanguage } from './locale';
export { t } from './translate';
