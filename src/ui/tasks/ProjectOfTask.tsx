import { StyleSheet, View } from 'react-native';
import { CV_UI_COLORS } from '@/data/model/colors';
import { Icon } from '@/ui/basics/Icon';
import { Text } from '@/ui/basics/Text';
import { fontSizes, scaling } from '@/ui/theme';
import type { TaskRowProps } from './taskRowProps';

const { GREY_49, GREY_60 } = CV_UI_COLORS;

interface ProjectOfTaskProps extends Pick<TaskRowProps, 'mainColor'> {
  item: NonNullable<TaskRowProps['item']>;
}

export const ProjectOfTask = ({ item, mainColor }: ProjectOfTaskProps) => (
  <View style={styles.row}>
    {item.isShared && <Icon name="reply" size={fontSizes.XLX} color={GREY_60} style={styles.mirrored} />}
    <Icon
      name={item.projectIsPro ? 'work' : 'person'}
      size={fontSizes.XLX}
      color={mainColor}
      style={styles.glyph}
    />
    <Text numberOfLines={1} style={styles.name}>
      {item.projectName}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  row: { flexShrink: 1, flexDirection: 'row', alignItems: 'center' },
  mirrored: { transform: [{ scaleX: -1 }] },
  glyph: { marginRight: scaling.moderateScale(10) },
  name: { flexShrink: 1, fontSize: fontSizes.XL, color: GREY_49 },
});
