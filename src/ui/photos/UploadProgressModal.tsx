import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import type { Sent } from '@/platform/fetchFile';
import { Text } from '../basics/Text';
import { Touchable } from '../basics/Touchable';
import { ModalCard } from '../modals/ModalCard';
import { CV_UI_COLORS, fontSizes, scaling, THEME_COLORS, unusableStyle } from '../theme';

const { moderateScale } = scaling;

/** Some of the bar shows from the beginning. */
const percentOf = ({ written, total }: Sent) =>
  total > 0 ? Math.min(100, Math.max(1, Math.round((100 * written) / total))) : 1;

interface UploadProgressModalProps {
  isVisible: boolean;
  progress: Sent;
  canCancel: boolean;
  onCancel: () => void;
}

export const UploadProgressModal = ({
  isVisible,
  progress,
  canCancel,
  onCancel,
}: UploadProgressModalProps) => {
  const title = t('avatarBadge.uploadProgressTitle');
  const percent = percentOf(progress);
  return (
    <ModalCard aria-label={title} isVisible={isVisible} onClose={onCancel} style={styles.card}>
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      <View
        role="progressbar"
        aria-label={title}
        aria-valuemin={0}
        aria-valuemax={100}
        aria-valuenow={percent}
        style={styles.bar}
      >
        <View style={[styles.done, { width: `${percent}%` }]} />
      </View>
      <Touchable
        disabled={!canCancel}
        style={[styles.button, !canCancel && unusableStyle]}
        onPress={onCancel}
      >
        <Text style={styles.cancel}>{t('addModal.cancelLabel')}</Text>
      </Touchable>
    </ModalCard>
  );
};

const styles = StyleSheet.create({
  card: { width: '75%', maxHeight: '70%' },
  title: { margin: moderateScale(20), fontSize: fontSizes.XL, textAlign: 'center' },
  bar: {
    height: moderateScale(10),
    marginHorizontal: moderateScale(20),
    borderWidth: 1,
    borderColor: THEME_COLORS.INPUT_BORDER_COLOR,
    borderRadius: moderateScale(3),
    overflow: 'hidden',
  },
  done: { height: '100%', backgroundColor: CV_UI_COLORS.EMPHASIS },
  button: { alignItems: 'center', marginTop: moderateScale(5), padding: moderateScale(15) },
  cancel: { fontSize: fontSizes.XLX, color: CV_UI_COLORS.COMPLEMENTARY },
});
