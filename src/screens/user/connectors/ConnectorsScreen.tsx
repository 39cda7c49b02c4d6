import { StyleSheet, View } from 'react-native';
import { fetchConnectors, getConnectors } from '@/data/store/accounts/connectors.records';
import { t } from '@/i18n';
import type { ProviderName } from '@/shell/pendingAuthorisation';
import { useApiData } from '@/shell/requests';
import { ScrollView } from '@/ui/basics/ScrollView';
import { Text } from '@/ui/basics/Text';
import { BackLayout } from '@/ui/header/BackLayout';
import { SplashLoadingPage } from '@/ui/pages/SplashLoadingPage';
import { WhenLoaded } from '@/ui/pages/WhenLoaded';
import { SECTION_MARGIN, sectionStyles } from '@/ui/sections/sectionStyles';
import { BoardsCategory } from './BoardsCategory';
import { CalendarCategory } from './CalendarCategory';
import { useAuthorisationReturn } from './useAuthorisationReturn';

/** The user's links to outside services, and the place to which their authorisations return. */
export const ConnectorsScreen = () => {
  const { data, load } = useApiData({ selectors: [getConnectors()], fetchers: [fetchConnectors()] });
  const { connectors } = data;
  const isKnown = connectors.length > 0 || load.status === 'there';
  const { isReturning, authorised } = useAuthorisationReturn(isKnown ? connectors : undefined);
  const categoryOf = (connectorType: ProviderName) => ({
    connectorType,
    connector: connectors.find(({ name }) => name === connectorType),
    providerHasBeenAuth: authorised.includes(connectorType),
  });

  if (isReturning && (isKnown || load.status !== 'failed')) return <SplashLoadingPage />;
  return (
    <BackLayout title={t('userScreen.connectorsLabel')}>
      <WhenLoaded load={load} isKnown={isKnown}>
        <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.page}>
          <SectionTitle title={t('connectorsScreen.calendarSection.title')} />
          <CalendarCategory {...categoryOf('google')} />
          <CalendarCategory {...categoryOf('outlook')} />
          <SectionTitle title={t('connectorsScreen.importSection.title')} />
          <BoardsCategory {...categoryOf('trello')} />
        </ScrollView>
      </WhenLoaded>
    </BackLayout>
  );
};

const SectionTitle = ({ title }: { title: string }) => (
  <View style={[styles.title, sectionStyles.sectionContainerSeparator]}>
    <Text role="heading" style={sectionStyles.sectionLabel}>
      {title}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  page: { paddingBottom: SECTION_MARGIN },
  title: { padding: SECTION_MARGIN },
});
