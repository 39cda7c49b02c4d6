import { getOwnMember } from '@/data/store/accounts/currentAccount.records';
import { fetchMfaDevices } from '@/data/store/accounts/mfaDevices.records';
import { fetchUser } from '@/data/store/accounts/user.records';
import { t } from '@/i18n';
import { useApiData, useSelectors } from '@/shell/requests';
import { ScrollView } from '@/ui/basics/ScrollView';
import { ProfileBudgetSection } from '@/ui/budget/BudgetSections';
import { MemberCustomFieldsSection } from '@/ui/customFields/MemberCustomFieldsSection';
import { PasswordChangeForm } from '@/ui/passwords/PasswordChangeForm';
import { Section } from '@/ui/sections/Section';
import { IdentityFields } from './IdentityFields';
import { LanguageSettings } from './LanguageSettings';
import { MfaDeviceList } from './MfaDeviceList';
import { NotificationSettings } from './NotificationSettings';

const texts = 'userScreen.profile';

const UserCustomFieldsSection = () => {
  const { ownMember } = useSelectors([getOwnMember()]);
  return ownMember ? <MemberCustomFieldsSection member={ownMember} isOwn /> : null;
};

export const ProfileInformationsTab = () => {
  // The user is known, but may have verified an address since.
  useApiData({ fetchers: [fetchUser()], isInBackground: true });
  const { load: devices } = useApiData({ fetchers: [fetchMfaDevices()], isInBackground: true });
  return (
    <ScrollView>
      <IdentityFields />
      <Section title={t(`${texts}.passwordModificationLabel`)}>
        <PasswordChangeForm />
      </Section>
      <Section title={t(`${texts}.mfaAuthLabel`)}>
        <MfaDeviceList load={devices} />
      </Section>
      <Section title={t(`${texts}.languageLabel`)}>
        <LanguageSettings />
      </Section>
      <Section title={t(`${texts}.notificationsLabel`)}>
        <NotificationSettings />
      </Section>
      <Section title={t(`${texts}.customFields.customFieldLabel`)}>
        <UserCustomFieldsSection />
      </Section>
      <Section title={t(`${texts}.budgetLabel`)} isLast>
        <ProfileBudgetSection />
      </Section>
    </ScrollView>
  );
};
