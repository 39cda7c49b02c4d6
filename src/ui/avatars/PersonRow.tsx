import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { Text } from '../basics/Text';
import { CV_UI_COLORS, fontSizes, scaling, THEME_COLORS, TOUCH_SIZE } from '../theme';
import { AvatarBadge } from './AvatarBadge';
import type { BadgeMember } from './badgeLook';

const { moderateScale } = scaling;

interface PersonRowProps {
  /** Without one, a plain placeholder stands for the picture. */
  member?: BadgeMember;
  /** In place of the member's. */
  name?: string;
  /** Stands under the name: a text, such as the address, or a view. */
  detail?: ReactNode;
  dimension?: number;
  isSelected?: boolean;
  nameStyle?: StyleProp<TextStyle>;
  /** What stands at the end of the row. */
  children?: ReactNode;
}

/** A person's picture and name. Where the row can be pressed, its owner wraps it. */
export const PersonRow = ({
  member,
  name = member?.name ?? '',
  detail,
  dimension = moderateScale(34),
  isSelected = false,
  nameStyle,
  children,
}: PersonRowProps) => (
  <View style={styles.row}>
    <AvatarBadge member={member} shadow={!member} dimension={dimension} />
    <View style={styles.texts}>
      <Text numberOfLines={1} style={[styles.name, isSelected && styles.selected, nameStyle]}>
        {name}
      </Text>
      {typeof detail === 'string'
        ? detail !== '' && (
            <Text numberOfLines={1} style={styles.detail}>
              {detail}
            </Text>
          )
        : detail}
    </View>
    {children}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: moderateScale(10), minHeight: TOUCH_SIZE },
  texts: { flex: 1 },
  name: { fontSize: fontSizes.XLLX },
  selected: { color: CV_UI_COLORS.EMPHASIS },
  detail: { fontSize: fontSizes.LXXL, color: THEME_COLORS.TEXT_MUTED },
});
