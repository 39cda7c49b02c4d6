import { StyleSheet, View } from 'react-native';
import { Icon } from '../basics/Icon';
import { Text } from '../basics/Text';
import { CV_UI_COLORS, fontSizes, scaling, useProjectColors } from '../theme';
import type { TaskRowProps } from './taskRowProps';

const { GREY_49, GREY_60 } = CV_UI_COLORS;

interface ProjectOfTaskProps {
  item: NonNullable<TaskRowProps['item']>;
}

export const ProjectOfTask = ({ item }: ProjectOfTaskProps) => (
  <View style={styles.row}>
    {item.isShared && <Icon name="reply" size={fontSizes.XLX} color={GREY_60} style={styles.mirrored} />}
    <Icon
      name={item.projectIsPro ? 'work' : 'person'}
      size={fontSizes.XLX}
      color={useProjectColors().mainColor}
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
