import { View } from 'react-native';
import { getCurrentAccount } from '@/data/store/accounts/currentAccount.records';
import { updatePreferences } from '@/data/store/accounts/preferences.records';
import { getUser, updateProfile } from '@/data/store/accounts/user.records';
import { t } from '@/i18n';
import { useGlobalMessage } from '@/shell/globalMessage';
import { takeRefusal, useApiData } from '@/shell/requests';
import { EditableField } from '@/ui/forms/EditableField';
import { Checkbox } from '@/ui/toggles/Checkbox';
import { EmailVerificationStatus } from './EmailVerificationStatus';
import { type BuzzEmailType, buzzEmailKeys, checkBuzzAddress, emailTypes } from './profileRules';

const texts = 'userScreen.profile';

const BuzzAddress = ({ emailType }: { emailType: BuzzEmailType }) => {
  const { data, modify, isConnected } = useApiData({
    selectors: [getUser(), getCurrentAccount()],
    modifiers: [updatePreferences],
  });
  const globalMessage = useGlobalMessage();
  const key = buzzEmailKeys[emailType];
  const address = data.user.preferences?.[key]?.email || data.user.email;

  const save = async (email: string, password?: string) => {
    try {
      return await modify('updatePreferences', { [key]: email, password });
    } catch (error) {
      if (takeRefusal(error, 'invalid')) {
        globalMessage.say(t('passwordValidation.passwordIncorrect'), { isFailure: true });
      }
      throw error;
    }
  };

  return (
    <View>
      <EditableField
        label={t(`${texts}.${key}BuzzLabel`)}
        placeholder={t(`${texts}.${key}BuzzPlaceholder`)}
        value={address}
        editable={isConnected}
        needsPassword
        keyboardType="email-address"
        autoCapitalize="none"
        width="100%"
        marginBottom={5}
        validationError={(email) => checkBuzzAddress(email, emailType, data.user, data.accountMembers)}
        handleValidation={save}
      />
      <EmailVerificationStatus key={address} emailType={emailType} />
    </View>
  );
};

export const NotificationSettings = () => {
  const { data, run } = useApiData({ selectors: [getUser()], modifiers: [updatePreferences, updateProfile] });
  const { preferences, profile } = data.user;
  return (
    <>
      <Checkbox
        theme="BLUE_SQUARE"
        label={t(`${texts}.enableSoundBuzzNotifications`)}
        selected={preferences?.allowSoundBuzzNotification ?? true}
        onPress={({ value }) => run('updatePreferences', { allowSoundBuzzNotification: value })}
      />
      <Checkbox
        theme="BLUE_SQUARE"
        label={t(`${texts}.acceptMarketingMailNotificationsLabel`)}
        selected={preferences?.allowMarketingCampaigns}
        onPress={({ value }) => run('updatePreferences', { allowMarketingCampaigns: value })}
      />
      <Checkbox
        theme="BLUE_SQUARE"
        label={t(`${texts}.useMailNotificationsLabel`)}
        selected={profile?.sendBuzzEmails}
        onPress={({ value }) => run('updateProfile', { sendBuzzEmails: value })}
      />
      <BuzzAddress emailType={emailTypes.PRO} />
      <BuzzAddress emailType={emailTypes.PERSO} />
    </>
  );
};
