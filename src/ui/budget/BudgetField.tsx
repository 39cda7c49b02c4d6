import { StyleSheet } from 'react-native';
import { t } from '@/i18n';
import type { Saving } from '@/shell/wasSaved';
import { toPlainDecimal } from '../forms/numberText';
import { StoredNumberInput } from '../forms/StoredValueInput';
import { scaling } from '../theme';

const { moderateScale } = scaling;

interface BudgetFieldProps {
  label: string;
  value?: number | string | null;
  keptAs: string;
  /** The amount as a text with a point, or null when the field was emptied. */
  onUpdate: (amount: string | null) => Saving;
  disabled?: boolean;
}

export const BudgetField = ({ label, value = null, keptAs, onUpdate, disabled }: BudgetFieldProps) => (
  <StoredNumberInput
    aria-label={label}
    placeholder={t('budget.noValue')}
    value={value === null ? null : Number(value)}
    onSave={(amount) => onUpdate(amount === null ? null : toPlainDecimal(amount))}
    keptAs={keptAs}
    disabled={disabled}
    isLabelled
    inputStyle={styles.amount}
  />
);

const styles = StyleSheet.create({
  amount: {
    width: scaling.withText(moderateScale(110)),
    paddingHorizontal: moderateScale(10),
    textAlign: 'center',
  },
});
