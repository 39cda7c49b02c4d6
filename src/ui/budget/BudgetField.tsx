import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import type { Saving } from '@/shell/wasSaved';
import { Text } from '../basics/Text';
import { toPlainDecimal } from '../forms/numberText';
import { StoredNumberInput } from '../forms/StoredValueInput';
import { fontSizes, scaling } from '../theme';

const { moderateScale } = scaling;

interface BudgetFieldProps {
  label: string;
  value?: number | string | null;
  /** The amount as a text with a point, or null when the field was emptied. */
  onUpdate: (amount: string | null) => Saving;
  disabled?: boolean;
}

export const BudgetField = ({ label, value = null, onUpdate, disabled }: BudgetFieldProps) => (
  <View style={styles.row}>
    <Text style={styles.label}>{label}</Text>
    <StoredNumberInput
      aria-label={label}
      placeholder={t('budget.noValue')}
      value={value === null ? null : Number(value)}
      onSave={(amount) => onUpdate(amount === null ? null : toPlainDecimal(amount))}
      disabled={disabled}
      style={styles.field}
      inputStyle={styles.amount}
    />
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: moderateScale(10) },
  label: { flex: 1, fontSize: fontSizes.XL },
  field: { width: scaling.withText(moderateScale(110)) },
  amount: { paddingHorizontal: moderateScale(10), textAlign: 'center' },
});
