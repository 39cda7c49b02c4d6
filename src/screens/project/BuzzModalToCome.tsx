import { t } from '@/i18n';
import { HeaderLayout } from '@/ui/header/HeaderLayout';
import { ModalWindow } from '@/ui/modals/ModalWindow';
import { fontSizes } from '@/ui/theme';

interface BuzzModalToComeProps {
  isVisible: boolean;
  setIsVisible: (isVisible: boolean) => void;
}

/** Stands in for the form of a new buzz until it is built. */
export const BuzzModalToCome = ({ isVisible, setIsVisible }: BuzzModalToComeProps) => {
  const close = () => setIsVisible(false);
  return (
    <ModalWindow
      animationType="slide"
      aria-label={t('createBuzz.headerTitle')}
      isVisible={isVisible}
      onRequestClose={close}
    >
      <HeaderLayout
        headerTitle={t('createBuzz.headerTitle')}
        leftIconName="close"
        leftIconFontSize={fontSizes.XXXXL}
        onLeftPress={close}
      >
        {null}
      </HeaderLayout>
    </ModalWindow>
  );
};
