import { useState } from 'react';
import { StyleSheet } from 'react-native';
import type { Day } from '@/data/model/server';
import { t } from '@/i18n';
import { RowList } from '@/ui/lists/RowList';
import { ModalScreen } from '@/ui/modals/ModalScreen';
import { useOpenChange } from '@/ui/modals/useOpenChange';
import { SELECT_OPTION_HEIGHT, SelectOption } from '@/ui/select/SelectOption';
import { fontSizes } from '@/ui/theme';
import { MARGIN } from './layout';
import { getPeriodDates, periodLabel } from './periods';

interface Periods {
  periodType: 'w' | 'm';
  /** By their first day. */
  isBlocked: (day: Day) => boolean;
  onSelect: (day: Day) => void;
}

interface SelectPeriodModalProps extends Periods {
  isVisible: boolean;
  onClose: () => void;
}

/** Chooses a week or a month. The owner closes it. */
export const SelectPeriodModal = ({ isVisible, onClose, onSelect, ...periods }: SelectPeriodModalProps) => {
  const [selected, setSelected] = useState<Day>();
  useOpenChange(isVisible, () => setSelected(undefined));
  return (
    <ModalScreen
      title={t('selectPeriodModal.modalLabel')}
      isVisible={isVisible}
      onClose={onClose}
      onConfirm={selected ? () => onSelect(selected) : undefined}
      scrolls={false}
    >
      <PeriodList {...periods} selected={selected} onSelect={setSelected} />
    </ModalScreen>
  );
};

/** It lives as long as the window is open, and opens on the period after the current one. */
const PeriodList = ({ periodType, isBlocked, selected, onSelect }: Periods & { selected?: Day }) => {
  const [rows] = useState(() =>
    getPeriodDates(periodType, new Date()).map((key) => ({ key, height: SELECT_OPTION_HEIGHT })),
  );
  return (
    <RowList
      rows={rows}
      opensOn={rows[Math.ceil(rows.length / 2)]!.key}
      renderRow={({ key: periodDate }) => (
        <SelectOption
          option={{
            value: periodDate,
            label: periodLabel({ periodType, periodDate }),
            disabled: isBlocked(periodDate),
            itemContainerStyle: styles.option,
            numberOfLines: 2,
            labelStyle: styles.label,
          }}
          isSelected={periodDate === selected}
          onOptionSelect={() => onSelect(periodDate)}
        />
      )}
    />
  );
};

const styles = StyleSheet.create({ option: { marginLeft: MARGIN }, label: { fontSize: fontSizes.XL } });
