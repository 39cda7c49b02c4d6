import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { type Glyph, Icon } from '@/ui/basics/Icon';
import { Text } from '@/ui/basics/Text';
import { Touchable } from '@/ui/basics/Touchable';
import {
  CV_UI_COLORS,
  FIXED_NAME_LINES,
  fontSizes,
  scaling,
  THEME_COLORS,
  TOUCH_SIZE,
  unusableStyle,
  useProjectColors,
} from '@/ui/theme';
import type { SortHandlers } from './useDrag';

const GAP = 5;
const PADDING = 15;
const LINE_HEIGHT = Math.ceil(fontSizes.XL * 1.4);

/** With the gap below it. */
export const SORTABLE_ROW_HEIGHT =
  Math.ceil(FIXED_NAME_LINES * LINE_HEIGHT * scaling.textScale) + 2 * PADDING + GAP;

const LIFT_DELAY = 300;

export interface Sorting {
  handlers: SortHandlers & { onPress: () => void };
  /** It shows the buttons that move it. */
  isChosen: boolean;
  moveUp?: () => void;
  moveDown?: () => void;
}

interface SortableRowProps {
  name: string;
  isHighlighted?: boolean;
  sorting?: Sorting;
}

/** A name in a box that can be dragged. */
export const SortableRow = ({ name, isHighlighted, sorting }: SortableRowProps) => {
  const { mainColor, secondaryColor } = useProjectColors();
  const color = isHighlighted ? secondaryColor : THEME_COLORS.TEXT_NORMAL;
  const renderStep = (icon: Glyph, label: string, move: (() => void) | undefined) => (
    // Never disabled: at the end of the list it would lose the focus.
    <Touchable aria-label={label} style={[styles.step, !move && unusableStyle]} onPress={move}>
      <Icon name={icon} size={fontSizes.XXL} color={color} />
    </Touchable>
  );
  return (
    <View style={[styles.box, { borderColor: mainColor }, isHighlighted && { backgroundColor: mainColor }]}>
      <Touchable
        aria-expanded={sorting?.isChosen}
        delayLongPress={LIFT_DELAY}
        pressedOpacity={1}
        style={styles.handle}
        {...sorting?.handlers}
      >
        <Text numberOfLines={FIXED_NAME_LINES} style={[styles.name, { color }]}>
          {name}
        </Text>
      </Touchable>
      {sorting?.isChosen && renderStep('arrow-upward', t('accessibility.moveUpLabel'), sorting.moveUp)}
      {sorting?.isChosen && renderStep('arrow-downward', t('accessibility.moveDownLabel'), sorting.moveDown)}
    </View>
  );
};

const styles = StyleSheet.create({
  box: {
    flex: 1,
    flexDirection: 'row',
    marginBottom: GAP,
    marginHorizontal: 15,
    borderWidth: 1,
    backgroundColor: CV_UI_COLORS.WHITE,
  },
  handle: { flex: 1, justifyContent: 'center', paddingHorizontal: 10 },
  step: { width: TOUCH_SIZE, alignItems: 'center', justifyContent: 'center' },
  name: { fontSize: fontSizes.XL, lineHeight: LINE_HEIGHT },
});
