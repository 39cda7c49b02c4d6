import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Announced } from '../basics/Announced';
import { ThemedButton } from '../buttons/ThemedButton';
import { fontSizes, scaling } from '../theme';

const { moderateScale } = scaling;

interface TryAgainProps {
  message?: string;
  onPress: () => void;
  /** A line among other content, in place of a whole page. */
  isInline?: boolean;
}

/** Stands in for what could not be loaded. */
export const TryAgain = ({ message = t('failures.notLoaded'), onPress, isInline }: TryAgainProps) => (
  <View style={[styles.notice, isInline ? styles.line : styles.page]}>
    <Announced style={styles.message}>{message}</Announced>
    <ThemedButton
      title={t('failures.tryAgain')}
      theme={isInline ? 'SECONDARY' : 'ACTION'}
      size={isInline ? 'S' : 'M'}
      onPress={() => onPress()}
      style={!isInline && styles.button}
    />
  </View>
);

const styles = StyleSheet.create({
  notice: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: moderateScale(12),
    padding: moderateScale(15),
  },
  page: { flex: 1 },
  line: { flexDirection: 'row', flexWrap: 'wrap' },
  button: { minWidth: moderateScale(160) },
  message: { fontSize: fontSizes.XLX, textAlign: 'center' },
});
