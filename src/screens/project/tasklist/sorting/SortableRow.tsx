import { StyleSheet } from 'react-native';
import { Text } from '@/ui/basics/Text';
import { Touchable } from '@/ui/basics/Touchable';
import { CV_UI_COLORS, fontSizes, scaling, useProjectColors } from '@/ui/theme';
import type { SortHandlers } from './useDrag';

const GAP = 5;
const PADDING = 15;
const LINE_HEIGHT = Math.ceil(fontSizes.XL * 1.4);

/** With the gap below it. */
export const SORTABLE_ROW_HEIGHT = Math.ceil(LINE_HEIGHT * scaling.textScale) + 2 * PADDING + GAP;

const LIFT_DELAY = 300;

interface SortableRowProps {
  name: string;
  isHighlighted?: boolean;
  sortHandlers?: SortHandlers;
}

/** A name in a box that can be dragged. */
export const SortableRow = ({ name, isHighlighted, sortHandlers }: SortableRowProps) => {
  const { mainColor, secondaryColor } = useProjectColors();
  return (
    <Touchable
      delayLongPress={LIFT_DELAY}
      pressedOpacity={1}
      style={[styles.box, { borderColor: mainColor }, isHighlighted && { backgroundColor: mainColor }]}
      {...sortHandlers}
    >
      <Text numberOfLines={1} style={[styles.name, isHighlighted && { color: secondaryColor }]}>
        {name}
      </Text>
    </Touchable>
  );
};

const styles = StyleSheet.create({
  box: {
    flex: 1,
    justifyContent: 'center',
    marginBottom: GAP,
    marginHorizontal: 15,
    paddingHorizontal: 10,
    borderWidth: 1,
    backgroundColor: CV_UI_COLORS.WHITE,
  },
  name: { fontSize: fontSizes.XL, lineHeight: LINE_HEIGHT },
});
