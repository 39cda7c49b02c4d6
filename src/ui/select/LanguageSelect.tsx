import { LANGUAGES, t } from '@/i18n';
import { layoutSizes } from '../theme';
import { CustomSelect } from './CustomSelect';

interface LanguageSelectProps {
  selectedLanguage?: string;
  handleLanguageChange: (language: string) => void;
  isConnected: boolean;
  /** Shows the codes in place of the names. */
  abbrLanguage?: boolean;
  noBorder?: boolean;
}

/** Each language in its own words, whatever the current one is. */
const options = [
  { value: LANGUAGES.frFR, label: 'Français (France)' },
  { value: LANGUAGES.frBE, label: 'Français (Belgique)' },
  { value: LANGUAGES.frCA, label: 'Français (Canada)' },
  { value: LANGUAGES.enUS, label: 'English (USA)' },
  { value: LANGUAGES.enGB, label: 'English (Great Britain)' },
  { value: LANGUAGES.enCA, label: 'English (Canada)' },
];
const codes = options.map(({ value }) => ({ value, label: value }));

/** The choice that comes nearest to a language, which may lack a region or have one that is not offered. */
const findChoice = (language = '') => {
  const offered = options.find(({ value }) => value === language)?.value;
  return offered ?? (language.startsWith('fr') ? LANGUAGES.frFR : LANGUAGES.enUS);
};

export const LanguageSelect = ({
  selectedLanguage,
  handleLanguageChange,
  isConnected,
  abbrLanguage = false,
  noBorder = false,
}: LanguageSelectProps) => (
  <CustomSelect
    label={t('userScreen.preferences.languageLabel')}
    options={abbrLanguage ? codes : options}
    value={findChoice(selectedLanguage)}
    onOptionSelect={(option) => option && handleLanguageChange(option.value)}
    width={abbrLanguage ? layoutSizes.ABBR_LANGUAGE_WIDTH : layoutSizes.TEXT_INPUT_WIDTH}
    disabled={!isConnected}
    noBorder={noBorder}
  />
);
