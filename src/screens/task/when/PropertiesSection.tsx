import { StyleSheet, View } from 'react-native';
import { getDateObjFromTimeslot, type Timeslot } from '@/data/time';
import { l, t } from '@/i18n';
import { type Glyph, Icon } from '@/ui/basics/Icon';
import { Text } from '@/ui/basics/Text';
import { hourLabel } from '@/ui/pickers/hourLabel';
import { fontSizes, THEME_COLORS } from '@/ui/theme';
import { useOpenTask } from '../openTask';
import { countLinks } from './planningChecks';
import { fieldStyles, Section } from './Section';

const momentOf = (bound: Timeslot) => ({
  date: l('date.formats.shortDMY', getDateObjFromTimeslot(bound)),
  time: hourLabel(bound.offset),
});

/** The links and the bounds that limit the task's dates. */
export const PropertiesSection = () => {
  const { task } = useOpenTask();
  const { minStart, maxFinish } = task.gantt;
  const count = countLinks(task);
  if (count === 0 && !minStart && !maxFinish) return null;
  return (
    <Section label={t('taskDetailModal.whenTab.taskPropertiesLabel')}>
      {count > 0 && (
        <Property icon="trending-flat" text={t('taskDetailModal.whenTab.taskPropertyIsLinked', { count })} />
      )}
      {minStart && (
        <Property
          icon="first-page"
          text={t('taskDetailModal.whenTab.taskPropertyStartConstraint', momentOf(minStart))}
        />
      )}
      {maxFinish && (
        <Property
          icon="last-page"
          text={t('taskDetailModal.whenTab.taskPropertyFinishConstraint', momentOf(maxFinish))}
        />
      )}
    </Section>
  );
};

const Property = ({ icon, text }: { icon: Glyph; text: string }) => (
  <View style={fieldStyles.row}>
    <Icon name={icon} size={fontSizes.XXL} color={THEME_COLORS.TEXT_MUTED} />
    <Text style={styles.text}>{text}</Text>
  </View>
);

const styles = StyleSheet.create({ text: { flex: 1, fontSize: fontSizes.XL } });
