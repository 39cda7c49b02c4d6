import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { ModalWindow } from '../modals/ModalWindow';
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
    <ModalWindow
      transparent
      animationType="slide"
      aria-label={t('accessibility.newColorLabel')}
      isVisible={isVisible}
      onRequestClose={onClose}
    >
      <View style={styles.backdrop}>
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
      </View>
    </ModalWindow>
  );
};

const styles = StyleSheet.create({
  backdrop: {
    flex: 1,
    justifyContent: 'center',
    paddingHorizontal: moderateScale(30),
  },
});
