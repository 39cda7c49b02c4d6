import type { Id } from '@/data/model/server';
import { t } from '@/i18n';
import { ModalScreen } from '../modals/ModalScreen';

interface CreateBuzzModalProps {
  isVisible: boolean;
  setIsVisible: (isVisible: boolean) => void;
  /** What the buzz is about. */
  projectId: Id;
  tasklistId?: Id;
  taskId?: Id;
}

/** Stands in for the form of a new buzz until it is built. */
export const CreateBuzzModal = ({ isVisible, setIsVisible }: CreateBuzzModalProps) => (
  <ModalScreen
    animationType="slide"
    title={t('createBuzz.headerTitle')}
    isVisible={isVisible}
    onClose={() => setIsVisible(false)}
  />
);
