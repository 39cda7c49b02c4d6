import { useCallback, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import type { Day, Id } from '@/data/model/server';
import { t } from '@/i18n';
import type { Load } from '@/shell/requests';
import type { BadgeMember } from '@/ui/avatars/badgeLook';
import { Coverable } from '@/ui/basics/Coverable';
import { BackLayout } from '@/ui/header/BackLayout';
import { HeaderAvatar } from '@/ui/header/HeaderAvatar';
import { ConfirmModal } from '@/ui/modals/ConfirmModal';
import { LoadingOverlay } from '@/ui/pages/LoadingOverlay';
import { AgendaSettingsPanel } from './AgendaSettingsPanel';
import { AddMenu } from './adding/AddMenu';
import { DayList } from './DayList';
import type { Owner } from './owner';
import { useDisplay } from './useDisplay';
import { useOffPeriods } from './useOffPeriods';

interface AgendaCalendarProps {
  owner: Owner;
  /** For the header. */
  member?: BadgeMember;
  /** Of the working hours and the time off, where they have to be waited for. */
  calendarLoad?: Load;
}

export const AgendaCalendar = ({ owner, member, calendarLoad }: AgendaCalendarProps) => {
  const { display, isRead } = useDisplay();
  const [isPanelOpen, setPanelOpen] = useState(false);

  const { remove, isRemovingOwn } = useOffPeriods(owner);
  const [isAsking, setAsking] = useState(false);
  const toRemove = useRef<Id>(undefined);
  const removing = useRef(new Set<Id>());
  const askToRemove = useCallback((id: Id) => {
    toRemove.current = id;
    setAsking(true);
  }, []);
  const confirmRemoval = async () => {
    const id = toRemove.current;
    setAsking(false);
    // A second request would find nothing, and lead away from the agenda.
    if (!id || removing.current.has(id)) return;
    removing.current.add(id);
    if (!(await remove(id))) removing.current.delete(id);
  };

  const renderContent = (onAdd: (day?: Day) => void) => (
    <>
      <Coverable isCovered={isPanelOpen} style={styles.days}>
        <DayList
          owner={owner}
          display={display}
          calendarLoad={calendarLoad}
          onAdd={onAdd}
          onRemoveOffPeriod={askToRemove}
        />
      </Coverable>
      {isPanelOpen && <AgendaSettingsPanel onAdd={() => onAdd()} />}
    </>
  );

  return (
    <LoadingOverlay isLoading={isRemovingOwn}>
      <BackLayout
        title={t('userScreen.agendaLabel')}
        avatar={<HeaderAvatar member={member} />}
        onBack={isPanelOpen ? () => setPanelOpen(false) : undefined}
        rightIconName={isPanelOpen ? 'close' : 'settings'}
        onRightPress={() => setPanelOpen(!isPanelOpen)}
      >
        {isRead && (
          <AddMenu owner={owner} member={member}>
            {renderContent}
          </AddMenu>
        )}
        <ConfirmModal
          isVisible={isAsking}
          setModalVisible={setAsking}
          confirmLabel={t('agenda.addOffday.confirmDeletionOffday')}
          callbackAction={() => isAsking && confirmRemoval()}
        />
      </BackLayout>
    </LoadingOverlay>
  );
};

const styles = StyleSheet.create({ days: { flex: 1 } });
