import { StyleSheet, View } from 'react-native';
import { type Connector, getExportState } from '@/data/model/connectors';
import type { Id } from '@/data/model/server';
import { fetchConnectors, getConnectors } from '@/data/store/accounts/connectors.records';
import { t } from '@/i18n';
import { logError } from '@/shell/logError';
import { useApiData } from '@/shell/requests';
import { Text } from '@/ui/basics/Text';
import { Touchable } from '@/ui/basics/Touchable';
import { Throbber, throbberSizes } from '@/ui/buttons/Throbber';
import { ProviderLogo } from '@/ui/connectors/ProviderLogo';
import { useConnector } from '@/ui/connectors/useConnector';
import { FormLabel } from '@/ui/forms/FormLabel';
import { ModalScreen } from '@/ui/modals/ModalScreen';
import { WhenLoaded } from '@/ui/pages/WhenLoaded';
import { CV_UI_COLORS, fontSizes, ProjectColorsContext, scaling } from '@/ui/theme';

const { moderateScale } = scaling;

type Calendar = Connector & { name: 'google' | 'outlook' };
const isCalendar = (connector: Connector): connector is Calendar =>
  connector.name === 'google' || connector.name === 'outlook';

interface ProjectProvidersModalProps {
  projectId: Id;
  isVisible: boolean;
  closeModal: () => void;
}

/** The calendars that a project can be synchronised with, and those with which it is. */
export const ProjectProvidersModal = ({ projectId, isVisible, closeModal }: ProjectProvidersModalProps) => (
  // They are the user's, so the header is not in the project's colours.
  <ProjectColorsContext value={null}>
    <ModalScreen
      title={t('projectSettings.exportSection.selectLabel')}
      closeIcon="arrow-back"
      isVisible={isVisible}
      onClose={closeModal}
      contentStyle={styles.page}
    >
      <Calendars projectId={projectId} />
    </ModalScreen>
  </ProjectColorsContext>
);

const Calendars = ({ projectId }: { projectId: Id }) => {
  const { data, load } = useApiData({ selectors: [getConnectors()], fetchers: [fetchConnectors()] });

  const renderSection = (label: string, isSynced: boolean) => {
    const calendars = data.connectors
      .filter(isCalendar)
      .filter((calendar) => getExportState(calendar, projectId).isSynced === isSynced);
    if (calendars.length === 0) return null;
    return (
      <View role="group" aria-label={label}>
        <FormLabel>{label}</FormLabel>
        {calendars.map((calendar) => (
          <ConnectorSelectOption key={calendar.id} calendar={calendar} projectId={projectId} />
        ))}
      </View>
    );
  };

  return (
    <WhenLoaded load={load} isKnown={data.connectors.length > 0} isInline>
      {renderSection(t('projectSettings.exportSection.availableProvider'), false)}
      {renderSection(t('projectSettings.exportSection.alreadySyncProvider'), true)}
    </WhenLoaded>
  );
};

const ConnectorSelectOption = ({ calendar, projectId }: { calendar: Calendar; projectId: Id }) => {
  const { toggleExport, isBusy } = useConnector();
  const { isSyncing } = getExportState(calendar, projectId);
  const label = t(`projectSettings.exportSection.${calendar.name}Label`);
  const syncingLabel = t('userScreen.connectors.syncingLabel');
  return (
    <Touchable
      aria-label={isSyncing ? `${label}, ${syncingLabel}` : label}
      needsConnection
      // Also while the service is at work: one that hangs can be taken back.
      disabled={isBusy}
      style={styles.option}
      onPress={() => toggleExport(calendar, projectId).catch(logError)}
    >
      <ProviderLogo name={calendar.name} />
      <Text style={[styles.label, isSyncing && styles.syncing]}>{isSyncing ? syncingLabel : label}</Text>
      {isSyncing && <Throbber isVisible size={throbberSizes.SMALL} style={null} />}
    </Touchable>
  );
};

const styles = StyleSheet.create({
  page: { paddingHorizontal: moderateScale(15) },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: moderateScale(15),
    marginLeft: moderateScale(20),
    paddingVertical: moderateScale(20),
    paddingHorizontal: moderateScale(10),
  },
  label: { flexShrink: 1, fontSize: fontSizes.XXL },
  syncing: { color: CV_UI_COLORS.GREY_70 },
});
