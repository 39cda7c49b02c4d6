import { useState } from 'react';
import { t } from '@/i18n';
import { ScrollView } from '@/ui/basics/ScrollView';
import { Text } from '@/ui/basics/Text';
import { ThemedButton } from '@/ui/buttons/ThemedButton';
import { BackLayout } from '@/ui/header/BackLayout';
import { GiftCardPicture, SponsorshipPicture } from './pictures';
import { SponsorshipContactForm } from './SponsorshipContactForm';
import { sponsorshipStyles as styles } from './sponsorshipStyles';

const texts = 'sponsorshipsScreen';

const StepTitle = ({ step }: { step: 1 | 2 | 3 }) => (
  <Text role="heading" style={styles.subtitle}>
    {t(`${texts}.step${step}Title`)}
  </Text>
);

const Explanation = ({ onStart }: { onStart: () => void }) => (
  <ScrollView contentContainerStyle={styles.page}>
    <Text role="heading" style={styles.title}>
      {t(`${texts}.title`)}
    </Text>
    <SponsorshipPicture />
    <StepTitle step={1} />
    <Text style={styles.text}>{t(`${texts}.step1Description`)}</Text>
    <Text style={styles.text}>{t(`${texts}.step1Description2`)}</Text>
    <StepTitle step={2} />
    <Text style={styles.text}>
      <Text style={styles.bold}>{t(`${texts}.step2Description`)}</Text> {t(`${texts}.step2Description2`)}
    </Text>
    <StepTitle step={3} />
    <Text style={styles.text}>
      {t(`${texts}.step3Description`)}
      <Text style={styles.bold}>{t(`${texts}.step3Description2`)}</Text>
      {t(`${texts}.step3Description3`)}
      <Text style={styles.bold}>{t(`${texts}.step3Description4`)}</Text>
    </Text>
    <GiftCardPicture />
    <ThemedButton size="S" title={t(`${texts}.formButtonLabel`)} onPress={onStart} />
  </ScrollView>
);

/** Explains what a recommendation brings, and sends one. */
export const SponsorshipsScreen = () => {
  const [isFormOpen, setIsFormOpen] = useState(false);
  return (
    <BackLayout title={t('userScreen.sponsorshipsLabel')}>
      {isFormOpen ? (
        <SponsorshipContactForm onClose={() => setIsFormOpen(false)} />
      ) : (
        <Explanation onStart={() => setIsFormOpen(true)} />
      )}
    </BackLayout>
  );
};
