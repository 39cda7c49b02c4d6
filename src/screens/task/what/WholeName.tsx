import { StyleSheet } from 'react-native';
import { Text } from '@/ui/basics/Text';
import { mayCutTitle } from '@/ui/header/HeaderLayout';
import { fontFamilies, fontSizes, scaling } from '@/ui/theme';
import { useOpenTask } from '../openTask';

/** Who may not rename a task has no other place to read the end of a long name. */
export const WholeName = () => {
  const { name } = useOpenTask().task;
  return name && mayCutTitle(name) ? <Text style={styles.name}>{name}</Text> : null;
};

const styles = StyleSheet.create({
  name: {
    marginTop: scaling.moderateScale(20),
    fontFamily: fontFamilies.MAIN_BOLD,
    fontSize: fontSizes.XLLX,
  },
});
