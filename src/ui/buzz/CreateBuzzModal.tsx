import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { t } from '@/i18n';
import { ModalScreen } from '../modals/ModalScreen';
import { useOpenChange } from '../modals/useOpenChange';
import { scaling } from '../theme';
import { BuzzForm } from './BuzzForm';
import type { BuzzSubject } from './buzzSubject';

interface CreateBuzzModalProps extends BuzzSubject {
  isVisible: boolean;
  setIsVisible: (isVisible: boolean) => void;
}

/** Sends a buzz to members of a project that is in the store. Nothing of an earlier opening is kept. */
export const CreateBuzzModal = ({ isVisible, setIsVisible, ...subject }: CreateBuzzModalProps) => {
  const [opening, setOpening] = useState(0);
  useOpenChange(isVisible, (opens) => opens && setOpening(opening + 1));
  const latestOpening = useRef(opening);
  latestOpening.current = opening;

  return (
    <ModalScreen
      animationType="slide"
      title={t('createBuzz.headerTitle')}
      isVisible={isVisible}
      onClose={() => setIsVisible(false)}
      contentStyle={styles.content}
    >
      <BuzzForm
        key={opening}
        {...subject}
        isClosing={!isVisible}
        // A late answer must not close the next buzz that is being written.
        onSent={() => latestOpening.current === opening && setIsVisible(false)}
      />
    </ModalScreen>
  );
};

const styles = StyleSheet.create({
  content: { gap: scaling.moderateScale(15), padding: scaling.moderateScale(20) },
});
