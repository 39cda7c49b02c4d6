import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { t } from '@/i18n';
import { ModalCard } from '../modals/ModalCard';
import { scaling } from '../theme';
import { ColorPicker } from './ColorPicker';

const { moderateScale } = scaling;

interface ColorPickerModalProps {
  isVisible: boolean;
  /** The picker starts from it at first, and later from what was mixed last. */
  oldColor: string;
  onColorSelected: (color: string) => void;
  onClose: () => void;
}

export const ColorPickerModal = ({
  isVisible,
  oldColor,
  onColorSelected,
  onClose,
}: ColorPickerModalProps) => {
  const [color, setColor] = useState(oldColor);
  return (
    <ModalCard
      aria-label={t('accessibility.newColorLabel')}
      isVisible={isVisible}
      onClose={onClose}
      style={styles.card}
    >
      <ColorPicker
        color={color}
        oldColor={oldColor}
        onColorChange={setColor}
        onColorSelected={(chosen) => {
          onColorSelected(chosen);
          onClose();
        }}
        onOldColorSelected={onClose}
      />
    </ModalCard>
  );
};

const styles = StyleSheet.create({
  card: {
    alignSelf: 'stretch',
    height: moderateScale(400),
    marginHorizontal: moderateScale(30),
    borderRadius: moderateScale(16),
  },
});
