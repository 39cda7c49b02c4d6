import { Image, StyleSheet } from 'react-native';
import { Icon } from '@/ui/basics/Icon';
import { CV_UI_COLORS, fontSizes, THEME_COLORS } from '@/ui/theme';
import loginIcon from '../../../assets/login-icon.png';
import type { BuzzIconName } from './kinds';

export const ICON_SIZE = fontSizes.XXLX;

const styles = StyleSheet.create({
  logo: { width: ICON_SIZE, height: ICON_SIZE },
  mirrored: { transform: [{ scaleX: -1 }] },
  turned: { transform: [{ rotate: '270deg' }] },
});

const glyphs = {
  bell: { name: 'notifications' },
  thumb: { name: 'thumb-up' },
  arrow: { name: 'reply', style: styles.mirrored },
  alarm: { name: 'alarm-on' },
  connector: { name: 'leak-remove' },
  file: { name: 'attachment', style: styles.turned },
} as const;

export const BuzzIcon = ({ icon, isSeen }: { icon: BuzzIconName | undefined; isSeen: boolean }) => {
  if (!icon) return null;
  if (icon === 'logo')
    return <Image aria-hidden source={loginIcon} resizeMode="contain" style={styles.logo} />;
  return (
    <Icon
      {...glyphs[icon]}
      size={ICON_SIZE}
      color={isSeen ? THEME_COLORS.TEXT_SECONDARY : CV_UI_COLORS.EMPHASIS}
    />
  );
};
