import { StyleSheet, View } from 'react-native';
import { TASKLISTS_SORT_OPTIONS } from '@/data/model';
import { type TextKey, t } from '@/i18n';
import { type Glyph, Icon } from '@/ui/basics/Icon';
import { Text } from '@/ui/basics/Text';
import { SelectModal } from '@/ui/select/SelectModal';
import { fontSizes, THEME_COLORS } from '@/ui/theme';

export type TasklistOrder = (typeof TASKLISTS_SORT_OPTIONS)[keyof typeof TASKLISTS_SORT_OPTIONS];

const properties = ['NAME', 'NUMBER', 'COMPLETION', 'START', 'FINISH', 'LABEL', 'MEMBER'] as const;
const labels: Record<(typeof properties)[number], TextKey> = {
  NAME: 'tasklistSortingModal.nameLabel',
  NUMBER: 'tasklistSortingModal.numberLabel',
  COMPLETION: 'tasklistSortingModal.completionLabel',
  START: 'tasklistSortingModal.startDateLabel',
  FINISH: 'tasklistSortingModal.finishDateLabel',
  LABEL: 'tasklistSortingModal.labelLabel',
  MEMBER: 'tasklistSortingModal.memberLabel',
};

/** Each property in both directions. */
const getOptions = () =>
  properties.flatMap((property) => {
    const label = t(labels[property]);
    const createOption = (value: TasklistOrder, arrow: Glyph) => ({
      value,
      label: `${label} ${arrow === 'arrow-downward' ? '↓' : '↑'}`,
      renderOption: () => (
        <View style={styles.option}>
          <Icon name={arrow} size={fontSizes.XXL} color={THEME_COLORS.TEXT_NORMAL} />
          <Text numberOfLines={1} style={styles.label}>
            {label}
          </Text>
        </View>
      ),
    });
    return [
      createOption(TASKLISTS_SORT_OPTIONS[property], 'arrow-downward'),
      createOption(TASKLISTS_SORT_OPTIONS[`${property}_REVERSE`], 'arrow-upward'),
    ];
  });

interface SortModalProps {
  isVisible: boolean;
  setIsVisible: (isVisible: boolean) => void;
  onSort: (order: TasklistOrder) => void;
}

/** The orders in which the service sorts the tasks of a list. None is ever the current one: a list can be moved about. */
export const SortModal = ({ isVisible, setIsVisible, onSort }: SortModalProps) => (
  <SelectModal
    label={t('tasklistSortingModal.title')}
    options={getOptions()}
    selectModalVisible={isVisible}
    setSelectModalVisible={setIsVisible}
    onOptionSelect={({ value }) => onSort(value)}
  />
);

const styles = StyleSheet.create({
  option: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  label: { flexShrink: 1, fontSize: fontSizes.XXL },
});
