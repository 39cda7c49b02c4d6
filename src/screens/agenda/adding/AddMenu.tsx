import { type ReactNode, useCallback, useRef, useState } from 'react';
import type { Day } from '@/data/model/server';
import { t } from '@/i18n';
import type { BadgeMember } from '@/ui/avatars/badgeLook';
import { HeaderAvatar } from '@/ui/header/HeaderAvatar';
import { ModalActionMenu } from '@/ui/modals/ModalActionMenu';
import { ModalScreen } from '@/ui/modals/ModalScreen';
import type { Owner } from '../owner';
import { OffPeriodForm } from './OffPeriodForm';
import { QuickTaskForm } from './QuickTaskForm';
import { QuickTimelogForm } from './QuickTimelogForm';

const forms = { TASK: QuickTaskForm, TIMELOG: QuickTimelogForm, OFFDAY: OffPeriodForm };

interface Adding {
  kind: keyof typeof forms;
  day?: Day;
  isOpen: boolean;
  /** Tells the openings apart: a late answer must not close a form that was opened since. */
  count: number;
}

interface AddMenuProps {
  owner: Owner;
  member?: BadgeMember;
  /** Gets what opens the menu, for a day or for none. That keeps its identity. */
  children: (open: (day?: Day) => void) => ReactNode;
}

/** One menu for all days, and the window with the form that is chosen in it. */
export const AddMenu = ({ owner, member, children }: AddMenuProps) => {
  const day = useRef<Day>(undefined);
  const openMenu = useRef(() => {});
  const open = useCallback((chosen?: Day) => {
    day.current = chosen;
    openMenu.current();
  }, []);

  const [adding, setAdding] = useState<Adding>({ kind: 'TASK', isOpen: false, count: 0 });
  const close = () => setAdding((now) => (now.count === adding.count ? { ...now, isOpen: false } : now));
  const Form = forms[adding.kind];

  return (
    <>
      {children(open)}
      <ModalActionMenu<Adding['kind']>
        options={[
          { value: 'TASK', label: t('agenda.addTaskBtnMenuLabel') },
          { value: 'TIMELOG', label: t('agenda.addTimelogMenuLabel') },
          { value: 'OFFDAY', label: t('agenda.addOffdayMenuLabel') },
        ]}
        onOptionPress={(kind) => setAdding({ kind, day: day.current, isOpen: true, count: adding.count + 1 })}
        renderTrigger={(trigger) => {
          openMenu.current = trigger.open;
          return null;
        }}
      />
      <ModalScreen
        isVisible={adding.isOpen}
        title={t('userScreen.agendaLabel')}
        avatar={<HeaderAvatar member={member} />}
        closeIcon="arrow-back"
        scrolls={false}
        onClose={close}
      >
        <Form key={adding.count} owner={owner} day={adding.day} onClose={close} />
      </ModalScreen>
    </>
  );
};
