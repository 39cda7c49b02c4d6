import { StyleSheet, View } from 'react-native';
import { type TextKey, t } from '@/i18n';
import { scaling } from '../theme';
import { RadioButton } from './RadioButton';

const { moderateScale, withText } = scaling;

export type AnswerColumns = readonly (readonly (readonly [value: string, label: TextKey])[])[];

interface RadioColumnsProps {
  'aria-label': string;
  columns: AnswerColumns;
  chosen: string | undefined;
  onChoose: (value: string) => void;
}

/** The answers to one question. Large text puts the columns under each other. */
export const RadioColumns = ({ 'aria-label': question, columns, chosen, onChoose }: RadioColumnsProps) => (
  <View role="radiogroup" aria-label={question} style={styles.columns}>
    {columns.map((answers) => (
      <View key={answers[0]?.[0]} style={styles.column}>
        {answers.map(([value, label]) => (
          <RadioButton
            key={value}
            label={t(label)}
            selected={value === chosen}
            onPress={() => onChoose(value)}
          />
        ))}
      </View>
    ))}
  </View>
);

const GAP = moderateScale(22);

const styles = StyleSheet.create({
  columns: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    columnGap: moderateScale(10),
    rowGap: GAP,
    marginBottom: moderateScale(5),
  },
  column: { flexGrow: 1, flexShrink: 1, flexBasis: withText(120), gap: GAP },
});
