import { StyleSheet } from 'react-native';
import { Text } from '@/ui/basics/Text';
import { Touchable } from '@/ui/basics/Touchable';
import { CV_UI_COLORS, fontFamilies, fontSizes, TOUCH_SIZE } from '@/ui/theme';

interface FilterOptionRowProps<Value> {
  value: Value;
  label: string;
  selectedOption: Value;
  onOptionSelect: (value: Value) => void;
}

export const FilterOptionRow = <Value,>({
  value,
  label,
  selectedOption,
  onOptionSelect,
}: FilterOptionRowProps<Value>) => {
  const isSelected = value === selectedOption;
  return (
    <Touchable
      role="radio"
      aria-checked={isSelected}
      style={styles.row}
      onPress={() => onOptionSelect(value)}
    >
      <Text style={[styles.label, isSelected && styles.selected]}>{label}</Text>
    </Touchable>
  );
};

const styles = StyleSheet.create({
  row: { minHeight: TOUCH_SIZE, justifyContent: 'center' },
  label: { fontSize: fontSizes.XL },
  selected: { fontFamily: fontFamilies.MAIN_BOLD, color: CV_UI_COLORS.EMPHASIS },
});
