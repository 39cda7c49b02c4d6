import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import type { Load } from '@/shell/requests';
import { Throbber, throbberSizes } from '../buttons/Throbber';
import { scaling } from '../theme';
import { LoadingScreen } from './LoadingScreen';
import { TryAgain } from './TryAgain';

interface WhenLoadedProps {
  /** As `useApiData` gives it. */
  load: Load;
  /** The store has enough to show, whatever becomes of the load. */
  isKnown?: boolean;
  /** A line among other content, in place of a whole page. */
  isInline?: boolean;
  /** Drawn while it loads, in place of the throbber. */
  placeholder?: ReactNode;
  children?: ReactNode;
}

/** Draws what a view has fetched once it is there; until then, that it loads or that it has failed. */
export const WhenLoaded = ({ load, isKnown, isInline, placeholder, children }: WhenLoadedProps) => {
  if (isKnown || load.status === 'there') return children;
  if (load.status === 'failed') return <TryAgain isInline={isInline} onPress={load.retry} />;
  if (placeholder !== undefined) return placeholder;
  return isInline ? <Throbber isVisible size={throbberSizes.SMALL} style={styles.line} /> : <LoadingScreen />;
};

const styles = StyleSheet.create({ line: { alignSelf: 'center', margin: scaling.moderateScale(15) } });
