import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { getPreferences, updatePreferences } from '@/data/store/accounts/preferences.records';
import { l, t } from '@/i18n';
import { useUpdateLanguage } from '@/shell/language';
import { useApiData } from '@/shell/requests';
import { Text } from '@/ui/basics/Text';
import { LanguageSelect } from '@/ui/select/LanguageSelect';
import { fontSizes, scaling, THEME_COLORS } from '@/ui/theme';

export const LanguageSettings = () => {
  const { data, run, isConnected } = useApiData({
    selectors: [getPreferences()],
    modifiers: [updatePreferences],
  });
  const updateLanguage = useUpdateLanguage();
  const saved = useRef<string>(undefined);
  saved.current = data.preferences?.fullUiLanguage;

  /** The texts change at once, and change back if the choice is not saved. */
  const choose = async (fullUiLanguage: string) => {
    updateLanguage(fullUiLanguage);
    const isSaved = await run('updatePreferences', { fullUiLanguage });
    if (!isSaved && saved.current) updateLanguage(saved.current);
  };

  const now = new Date();
  return (
    <View style={styles.settings}>
      <LanguageSelect
        selectedLanguage={saved.current}
        isConnected={isConnected}
        handleLanguageChange={choose}
      />
      <Text style={styles.example}>
        {t('userScreen.profile.dateExample')} {l('date.formats.shortDMY', now)} {l('date.formats.hour', now)}
      </Text>
    </View>
  );
};

const styles = StyleSheet.create({
  settings: { alignItems: 'center', gap: scaling.moderateScale(12) },
  example: { fontSize: fontSizes.LXXXL, color: THEME_COLORS.TEXT_MUTED, textAlign: 'center' },
});
