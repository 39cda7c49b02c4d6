import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Throbber, throbberSizes } from '../buttons/Throbber';
import { ModalWindow } from '../modals/ModalWindow';
import { CV_UI_COLORS } from '../theme';
import { StatusBarOver } from './StatusBarOver';

const { EMPHASIS, WHITE } = CV_UI_COLORS;

interface LoadingScreenProps {
  /** White on the emphasis colour. */
  reversedColors?: boolean;
  /** Covers the whole window, and the system's back action doesn't end it. */
  isFullscreen?: boolean;
  backgroundColor?: string;
}

/** Stands in for a view's content until it is there. */
export const LoadingScreen = ({
  reversedColors = false,
  isFullscreen = false,
  backgroundColor = reversedColors ? EMPHASIS : undefined,
}: LoadingScreenProps) => {
  const content = (
    <View style={[styles.screen, { backgroundColor }]}>
      <Throbber isVisible size={throbberSizes.LARGE} color={reversedColors ? WHITE : EMPHASIS} />
    </View>
  );
  return isFullscreen ? (
    <ModalWindow aria-label={t('accessibility.loadingLabel')} isVisible onRequestClose={() => {}}>
      <StatusBarOver isLight={!reversedColors} />
      {content}
    </ModalWindow>
  ) : (
    content
  );
};

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
