import { useCallback, useState } from 'react';
import { ConfirmModal } from '@/ui/modals/ConfirmModal';

export type Ask = (question: string, onConfirm: () => void) => void;

/** One window for the questions of many rows, which outlives the row that it removes. */
export const useConfirmation = () => {
  const [asked, setAsked] = useState<{ question: string; onConfirm: () => void; isOpen: boolean }>();
  const ask: Ask = useCallback((question, onConfirm) => setAsked({ question, onConfirm, isOpen: true }), []);
  const close = () => setAsked(asked && { ...asked, isOpen: false });
  const confirmation = asked && (
    <ConfirmModal
      confirmLabel={asked.question}
      isVisible={asked.isOpen}
      setModalVisible={close}
      callbackAction={() => {
        close();
        if (asked.isOpen) asked.onConfirm();
      }}
    />
  );
  return { ask, confirmation };
};
