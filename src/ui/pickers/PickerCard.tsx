import { StyleSheet } from 'react-native';
import { t } from '@/i18n';
import { Text } from '../basics/Text';
import { Touchable } from '../basics/Touchable';
import { ModalCard, type ModalCardProps } from '../modals/ModalCard';
import { CV_UI_COLORS, fontSizes, scaling } from '../theme';

const { moderateScale } = scaling;

/** A card to pick something from, with the way out under it. */
export const PickerCard = ({ children, ...props }: ModalCardProps) => (
  <ModalCard {...props}>
    {children}
    <Touchable style={styles.cancel} onPress={props.onClose}>
      <Text numberOfLines={1} style={styles.text}>
        {t('addModal.cancelLabel')}
      </Text>
    </Touchable>
  </ModalCard>
);

const styles = StyleSheet.create({
  cancel: { paddingVertical: moderateScale(30), paddingHorizontal: moderateScale(20) },
  text: { fontSize: fontSizes.XLX, color: CV_UI_COLORS.COMPLEMENTARY, textAlign: 'center' },
});
