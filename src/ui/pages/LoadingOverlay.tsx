import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Coverable } from '../basics/Coverable';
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
    <Coverable isCovered={isLoading} style={styles.content}>
      {children}
    </Coverable>
    {isLoading && (
      <View style={[styles.layer, !isTransparent && styles.veil]}>
        <Throbber isVisible size={throbberSizes.LARGE} />
      </View>
    )}
  </>
);

const styles = StyleSheet.create({
  content: { flex: 1 },
  layer: { ...StyleSheet.absoluteFill, zIndex: 1000, alignItems: 'center', justifyContent: 'center' },
  veil: { backgroundColor: THEME_COLORS.LOADING_VEIL },
});
