import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Throbber, throbberSizes } from '../buttons/Throbber';
import { THEME_COLORS } from '../theme';

interface LoadingOverlayProps {
  children: ReactNode;
  isLoading?: boolean;
  isTransparent?: boolean;
}

/** Covers its content while something is under way, so that nothing below can be pressed. */
export const LoadingOverlay = ({
  children,
  isLoading = false,
  isTransparent = false,
}: LoadingOverlayProps) => (
  <>
    {children}
    {isLoading && (
      <View style={[styles.layer, !isTransparent && styles.veil]}>
        <Throbber isVisible size={throbberSizes.LARGE} />
      </View>
    )}
  </>
);

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: 1000, alignItems: 'center', justifyContent: 'center' },
  veil: { backgroundColor: THEME_COLORS.LOADING_VEIL },
});
