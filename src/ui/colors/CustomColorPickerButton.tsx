import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Icon } from '../basics/Icon';
import { Touchable } from '../basics/Touchable';
import { CV_UI_COLORS, fontSizes } from '../theme';
import { ColorPickerModal } from './ColorPickerModal';
import { colorCellStyles } from './ProjectColorCell';

interface CustomColorPickerButtonProps {
  /** The picker starts from it. */
  color: string;
  isOpen: boolean;
  /** Opens the picker, which is up to the owner. */
  onPress: () => void;
  onClose: () => void;
  handleColorPress: (color: string) => void;
}

/** Stands beside the palette, for colours that it does not hold. */
export const CustomColorPickerButton = ({
  color,
  isOpen,
  onPress,
  onClose,
  handleColorPress,
}: CustomColorPickerButtonProps) => (
  <>
    <Touchable
      aria-label={t('accessibility.newColorLabel')}
      style={colorCellStyles.container}
      onPress={onPress}
    >
      <View style={[colorCellStyles.disc, styles.disc]}>
        <Icon name="add" size={fontSizes.XXL} color={CV_UI_COLORS.WHITE} />
      </View>
    </Touchable>
    <ColorPickerModal
      isVisible={isOpen}
      oldColor={color}
      onColorSelected={handleColorPress}
      onClose={onClose}
    />
  </>
);

const styles = StyleSheet.create({
  disc: { alignItems: 'center', justifyContent: 'center', backgroundColor: CV_UI_COLORS.COMPLEMENTARY },
});
