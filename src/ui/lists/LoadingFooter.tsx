import { StyleSheet, View } from 'react-native';
import { Throbber, throbberSizes } from '../buttons/Throbber';
import { scaling } from '../theme';

/** The end of a list that loads as it is scrolled. It keeps its room, so that nothing moves. */
export const LoadingFooter = ({ isLoading }: { isLoading: boolean }) => (
  <View style={styles.footer}>
    {isLoading && <Throbber isVisible size={throbberSizes.LARGE} style={styles.throbber} />}
  </View>
);

const styles = StyleSheet.create({
  footer: { height: scaling.moderateScale(80) },
  throbber: { flex: 1 },
});
