import { useState } from 'react';
import { Platform, StyleSheet } from 'react-native';
import { ORGANIZATION_TYPES, QUANTITIES } from '@/data/model/userOptions';
import { postSurvey } from '@/data/store/accounts/user.records';
import { t, useLanguage } from '@/i18n';
import { useGlobalMessage } from '@/shell/globalMessage';
import { useApiData } from '@/shell/requests';
import { Text } from '@/ui/basics/Text';
import { ThemedButton } from '@/ui/buttons/ThemedButton';
import { CV_UI_COLORS, fontSizes, layoutSizes } from '@/ui/theme';
import { Checkbox } from '@/ui/toggles/Checkbox';
import { type AnswerColumns, RadioColumns } from '@/ui/toggles/RadioColumns';
import { GatePage, gateTexts } from './GatePage';

const organizationTypes: AnswerColumns = [
  [
    [ORGANIZATION_TYPES.ENTERPRISE, 'survey.organizationEnterprise'],
    [ORGANIZATION_TYPES.ADMINISTRATION, 'survey.organizationAdministration'],
    [ORGANIZATION_TYPES.ASSOCIATION, 'survey.organizationAssociation'],
    [ORGANIZATION_TYPES.EDUCATION, 'survey.organizationEducation'],
  ],
];

const teamSizes: AnswerColumns = [
  [
    [QUANTITIES.NONE, 'survey.quantity0'],
    [QUANTITIES.TO5, 'survey.quantity5'],
    [QUANTITIES.TO10, 'survey.quantity10'],
  ],
  [
    [QUANTITIES.TO20, 'survey.quantity20'],
    [QUANTITIES.TO50, 'survey.quantity50'],
    [QUANTITIES.OVER50, 'survey.quantityOver50'],
  ],
];

const topic = [gateTexts.bold, gateTexts.emphasis];

/** Two questions for whoever is new. */
export const SurveyPage = () => {
  useLanguage();
  const { run, modifying, isConnected } = useApiData({ modifiers: [postSurvey] });
  const globalMessage = useGlobalMessage();
  const [organizationType, setOrganizationType] = useState<string>();
  const [teamSize, setTeamSize] = useState<string>();
  const [allowMarketingCampaigns, setAllowMarketingCampaigns] = useState(false);

  const start = () => {
    if (!organizationType || !teamSize) return globalMessage.say(t('survey.cannotConfirm'));
    const otherOrigin = `MOBILE_${Platform.OS}`;
    run('postSurvey', {
      organizationType,
      teamSize,
      allowMarketingCampaigns,
      originChoices: [],
      otherOrigin,
    });
  };

  return (
    <GatePage title={t('onRegisterModal.surveyTitle')}>
      <Text style={gateTexts.bold}>{t('survey.questionsText')}</Text>
      <Text style={gateTexts.plain}>{t('survey.question1Text')}</Text>
      <RadioColumns
        aria-label={t('survey.question1Text')}
        columns={organizationTypes}
        chosen={organizationType}
        onChoose={setOrganizationType}
      />
      <Text style={gateTexts.plain}>{t('survey.question2Text')}</Text>
      <RadioColumns
        aria-label={t('survey.question2Text')}
        columns={teamSizes}
        chosen={teamSize}
        onChoose={setTeamSize}
      />
      <Text style={gateTexts.bold}>
        {t('survey.consentCheckboxTitle')}
        <Text style={topic}>{t('survey.consentCheckboxTitle2')}</Text>
        {t('survey.consentCheckboxTitle3')}
        <Text style={topic}>{t('survey.consentCheckboxTitle4')}</Text>
        {t('survey.consentCheckboxTitle5')}
        <Text style={topic}>{t('survey.consentCheckboxTitle6')}</Text>
        {t('survey.consentCheckboxTitle7')}
      </Text>
      <Checkbox
        theme="BLUE_SQUARE"
        label={t('survey.consentCheckboxLabel')}
        selected={allowMarketingCampaigns}
        onPress={({ value }) => setAllowMarketingCampaigns(value)}
      />
      <Text style={styles.note}>
        {t('survey.consentCheckboxSubText')}
        {'\n'}
        {t('survey.consentCheckboxSubText2')}
      </Text>
      <ThemedButton
        title={t('onRegisterModal.btnLabel')}
        width={layoutSizes.AUTH_FIELD_WIDTH}
        disabled={!isConnected || modifying.postSurvey}
        withThrobber={modifying.postSurvey}
        onPress={start}
      />
    </GatePage>
  );
};

const styles = StyleSheet.create({ note: { fontSize: fontSizes.LXXL, color: CV_UI_COLORS.GREY_60 } });
