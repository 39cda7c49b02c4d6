import type { TimeUnit } from '@/data/model/server';
import { t } from '@/i18n';
import { AmountField } from './AmountField';
import { amountText, quartersOf, unitLabel } from './amounts';

interface QuickTimelogInputProps {
  field: 'ESTIMATED' | 'ACHIEVED';
  value: string;
  timelogUnit: TimeUnit;
  disabled?: boolean;
  updateValue: (text: string) => void;
}

/**
 * An amount of a form that stores nothing yet. It tells every keystroke, since a phone's field keeps the focus while the
 * form's button is pressed, and the text rounded to quarters when it is left.
 */
export const QuickTimelogInput = ({
  field,
  value,
  timelogUnit,
  disabled,
  updateValue,
}: QuickTimelogInputProps) => (
  <AmountField
    label={t(field === 'ACHIEVED' ? 'timelogInputs.achieved' : 'timelogInputs.plan')}
    value={value}
    unit={unitLabel(timelogUnit)}
    disabled={disabled}
    onType={updateValue}
    onSave={(text) => updateValue(amountText(quartersOf(text)))}
    onClear={() => updateValue('')}
  />
);
