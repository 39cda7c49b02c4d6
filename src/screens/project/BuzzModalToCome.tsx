import { t } from '@/i18n';
import { ModalScreen } from '@/ui/modals/ModalScreen';

interface BuzzModalToComeProps {
  isVisible: boolean;
  setIsVisible: (isVisible: boolean) => void;
}

/** Stands in for the form of a new buzz until it is built. */
export const BuzzModalToCome = ({ isVisible, setIsVisible }: BuzzModalToComeProps) => (
  <ModalScreen
    animationType="slide"
    title={t('createBuzz.headerTitle')}
    isVisible={isVisible}
    onClose={() => setIsVisible(false)}
  />
);
