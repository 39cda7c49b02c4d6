import { StyleSheet, View } from 'react-native';
import { type TextKey, t } from '@/i18n';
import { Text } from '@/ui/basics/Text';
import { scaling } from '@/ui/theme';
import { RadioButton } from '@/ui/toggles/RadioButton';
import { gateTexts } from './GatePage';

export type AnswerColumns = readonly (readonly (readonly [value: string, label: TextKey])[])[];

interface SurveyQuestionProps {
  question: string;
  columns: AnswerColumns;
  chosen: string | undefined;
  onChoose: (value: string) => void;
}

export const SurveyQuestion = ({ question, columns, chosen, onChoose }: SurveyQuestionProps) => (
  <>
    <Text style={gateTexts.plain}>{question}</Text>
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
  </>
);

const styles = StyleSheet.create({
  columns: { flexDirection: 'row', gap: scaling.moderateScale(10), marginBottom: scaling.moderateScale(5) },
  column: { flex: 1, gap: scaling.moderateScale(20) },
});
