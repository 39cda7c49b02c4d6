import { useState } from 'react';
import { Dimensions, StyleSheet } from 'react-native';
import { SLOTS_IN_DAY } from '@/data/time/timeslot';
import { t } from '@/i18n';
import { Text } from '../basics/Text';
import { Touchable } from '../basics/Touchable';
import { PickerField } from '../forms/PickerField';
import { RowList } from '../lists/RowList';
import { CV_UI_COLORS, fontSizes, layoutSizes, scaling, TOUCH_SIZE } from '../theme';
import { hourLabel } from './hourLabel';
import { PickerCard } from './PickerCard';
import { type PickerProps, usePicker } from './usePicker';

const WINDOW = Dimensions.get('window');
const ROW_HEIGHT = Math.max(layoutSizes.MEDIUM_TEXT_INPUT_HEIGHT, TOUCH_SIZE);

type HourTest = (option: { offset: number; isEndHour: boolean }) => boolean;

interface Hours {
  /** The chosen quarter hour, counted from midnight. */
  offset?: number | null;
  /** Offers the ends of the quarter hours, 1 to 96, in place of their beginnings. */
  isEndHour?: boolean;
  optionIsDisabled?: HourTest;
  optionIsHighlighted?: HourTest;
}

const getOptions = ({ offset: chosen, isEndHour = false, optionIsDisabled, optionIsHighlighted }: Hours) =>
  Array.from({ length: SLOTS_IN_DAY }, (_, index) => {
    const offset = isEndHour ? index + 1 : index;
    return {
      key: `Option-${offset}`,
      height: ROW_HEIGHT,
      value: offset,
      disabled: optionIsDisabled?.({ offset, isEndHour }) ?? false,
      highlighted: optionIsHighlighted?.({ offset, isEndHour }) ?? false,
      selected: offset === chosen,
    };
  });

/** It lives as long as the card is open, and so do its options. */
const HourList = ({ onPick, ...hours }: Hours & { onPick: (offset: number) => void }) => {
  const [options] = useState(() => getOptions(hours));
  const first = options.find(({ selected }) => selected) ?? options[SLOTS_IN_DAY / 2]!;
  return (
    <RowList
      rows={options}
      opensOn={first.key}
      firstHeight={WINDOW.height / 2}
      renderRow={({ value, disabled, highlighted, selected }) => (
        <Touchable
          role="radio"
          aria-checked={selected}
          disabled={disabled}
          pressedOpacity={0.2}
          style={[styles.row, highlighted && styles.highlighted]}
          onPress={() => onPick(value)}
        >
          <Text style={[styles.label, selected && styles.selected, disabled && styles.disabled]}>
            {hourLabel(value)}
          </Text>
        </Touchable>
      )}
    />
  );
};

interface HourPickerProps extends PickerProps, Hours {
  onHourChange?: (offset: number) => void;
}

/** The field for a time of day. */
export const HourPicker = ({ placeholder = t('date.units.hour'), ...props }: HourPickerProps) => {
  const { field, card, pick } = usePicker({ ...props, placeholder }, props.onHourChange);
  const { offset } = props;
  return (
    <>
      <PickerField {...field} text={typeof offset === 'number' ? hourLabel(offset) : undefined} />
      <PickerCard {...card} style={styles.card}>
        <HourList {...props} onPick={pick} />
      </PickerCard>
    </>
  );
};

const styles = StyleSheet.create({
  card: { height: WINDOW.height / 2, minWidth: WINDOW.width / 2 },
  row: { flex: 1, justifyContent: 'center', paddingHorizontal: scaling.moderateScale(10) },
  highlighted: { backgroundColor: CV_UI_COLORS.GREY_95 },
  label: { fontSize: fontSizes.XL, textAlign: 'center' },
  selected: { color: CV_UI_COLORS.EMPHASIS },
  disabled: { color: CV_UI_COLORS.GREY_68 },
});
