import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { sendVerificationEmail } from '@/data/store/accounts/session.records';
import { getUserPrimaryEmailAddress } from '@/data/store/accounts/user';
import { getUser } from '@/data/store/accounts/user.records';
import { t } from '@/i18n';
import { useApiData } from '@/shell/requests';
import { Announced } from '@/ui/basics/Announced';
import { Text } from '@/ui/basics/Text';
import { ThemedButton } from '@/ui/buttons/ThemedButton';
import { fontFamilies, fontSizes, scaling, THEME_COLORS } from '@/ui/theme';
import { type EmailType, isAddressVerified } from './profileRules';

const texts = 'userScreen.profile';

export const EmailVerificationStatus = ({ emailType }: { emailType: EmailType }) => {
  const { data, run, modifying, isConnected } = useApiData({
    selectors: [getUser()],
    modifiers: [sendVerificationEmail],
  });
  const [isSent, setIsSent] = useState(false);
  if (isAddressVerified(data.user, emailType)) {
    return <Text style={styles.verified}>{t(`${texts}.verifiedEmailLabel`)}</Text>;
  }

  // The service is asked with the primary address, whichever one waits.
  const email = getUserPrimaryEmailAddress(data.user)?.email ?? '';
  return (
    <View style={styles.row}>
      <Announced role="status" style={styles.text}>
        {t(isSent ? `${texts}.successMessage` : `${texts}.unverifiedEmailLabel`)}
      </Announced>
      {!isSent && (
        <ThemedButton
          size="S"
          title={t(`${texts}.resendEmailBtnLabel`)}
          disabled={!isConnected || modifying.sendVerificationEmail}
          onPress={async () => setIsSent(await run('sendVerificationEmail', { email }))}
        />
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  verified: {
    fontFamily: fontFamilies.MAIN_ITALIC,
    fontSize: fontSizes.LXXXL,
    color: THEME_COLORS.TEXT_MUTED,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: scaling.moderateScale(10) },
  text: { flex: 1, fontSize: fontSizes.LXXXL },
});
