import { useRef } from 'react';
import { StyleSheet } from 'react-native';
import { t } from '@/i18n';
import { Icon } from '@/ui/basics/Icon';
import { Text } from '@/ui/basics/Text';
import { Touchable } from '@/ui/basics/Touchable';
import { Throbber, throbberSizes } from '@/ui/buttons/Throbber';
import { fontSizes, scaling, THEME_COLORS } from '@/ui/theme';

const { moderateScale } = scaling;

interface NextPageButtonProps {
  count: number;
  isLoading: boolean;
  onPress: () => Promise<unknown>;
}

export const NextPageButton = ({ count, isLoading, onPress }: NextPageButtonProps) => {
  // A second press may come before the first one is drawn.
  const isAsking = useRef(false);
  const ask = async () => {
    if (isAsking.current) return;
    isAsking.current = true;
    await onPress();
    isAsking.current = false;
  };
  const color = isLoading ? THEME_COLORS.TEXT_INACTIVE : THEME_COLORS.TEXT_NORMAL;
  return (
    <Touchable disabled={isLoading} style={styles.button} onPress={ask}>
      <Icon name="expand-more" size={fontSizes.XXXL} color={color} />
      <Text style={[styles.label, { color }]}>{t('dashboardItem.loadNextPageLabel', { count })}</Text>
      {isLoading && <Throbber isVisible size={throbberSizes.SMALL} style={null} />}
    </Touchable>
  );
};

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: moderateScale(8),
    padding: moderateScale(15),
  },
  label: { flexShrink: 1, fontSize: fontSizes.XLX },
});
