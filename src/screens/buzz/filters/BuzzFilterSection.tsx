import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { CollapsibleSection } from '@/ui/sections/CollapsibleSection';
import { scaling } from '@/ui/theme';
import { Checkbox } from '@/ui/toggles/Checkbox';
import type { FilterSection, OptionValue } from './criteria';

const { moderateScale } = scaling;

interface BuzzFilterSectionProps extends Omit<FilterSection, 'field'> {
  opensAtFirst: boolean;
  values: readonly OptionValue[];
  onChange: (values: OptionValue[]) => void;
}

export const BuzzFilterSection = ({
  label,
  options,
  opensAtFirst,
  values,
  onChange,
}: BuzzFilterSectionProps) => {
  const [isOpen, setIsOpen] = useState(opensAtFirst);
  const toggle = (value: OptionValue) =>
    onChange(values.includes(value) ? values.filter((other) => other !== value) : [...values, value]);
  return (
    <CollapsibleSection
      icon="done-all"
      title={t(label)}
      isOpen={isOpen}
      onPress={() => setIsOpen(!isOpen)}
      content={
        <View style={styles.options}>
          {options.map(({ value, label }) => (
            <Checkbox
              key={label}
              theme="GREY_SCALE_ICON"
              withBlueColor
              label={t(label)}
              selected={values.includes(value)}
              onPress={() => toggle(value)}
            />
          ))}
        </View>
      }
    />
  );
};

const styles = StyleSheet.create({
  options: { gap: moderateScale(14), paddingHorizontal: moderateScale(20), paddingBottom: moderateScale(20) },
});
