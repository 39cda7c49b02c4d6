import { ActivityIndicator, type StyleProp, type ViewStyle } from 'react-native';
import { t } from '@/i18n';
import { CV_UI_COLORS } from '../theme';

export const throbberSizes = { SMALL: 'small', LARGE: 'large' } as const;

interface ThrobberProps {
  isVisible: boolean;
  size: (typeof throbberSizes)[keyof typeof throbberSizes];
  color?: string;
  /** Replaces the room above and below. */
  style?: StyleProp<ViewStyle>;
}

export const Throbber = ({
  isVisible,
  size,
  color = CV_UI_COLORS.EMPHASIS,
  style = { marginVertical: 50 },
}: ThrobberProps) => (
  <ActivityIndicator
    animating={isVisible}
    aria-label={t('accessibility.loadingLabel')}
    size={size}
    color={color}
    style={style}
  />
);
