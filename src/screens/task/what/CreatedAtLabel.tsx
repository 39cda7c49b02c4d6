import { StyleSheet, View } from 'react-native';
import { l, t, useLanguage } from '@/i18n';
import { Text } from '@/ui/basics/Text';
import { fontSizes, scaling, THEME_COLORS } from '@/ui/theme';
import { useOpenTask } from '../openTask';

const { moderateScale } = scaling;

export const CreatedAtLabel = () => {
  useLanguage();
  const { number, createdAt, createdBy } = useOpenTask().task;
  if (!createdAt) return null;
  const words = [
    t('taskDetailModal.whatTab.createdAtLabel'),
    number !== null && `#${number}`,
    t('taskDetailModal.whatTab.createdAtLabelCreated'),
    l('date.formats.shortDMY', createdAt),
    t('taskDetailModal.whatTab.createdAtLabel2'),
    l('date.formats.hour', createdAt),
  ];
  return (
    <View style={styles.line}>
      <Text style={styles.text}>{words.filter(Boolean).join(' ')}</Text>
      {!!createdBy && (
        <Text style={styles.text}>{`${t('taskDetailModal.whatTab.createdByLabel')} ${createdBy}`}</Text>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    columnGap: moderateScale(4),
    marginTop: moderateScale(25),
  },
  text: { fontSize: fontSizes.LXXL, color: THEME_COLORS.TEXT_MUTED, textAlign: 'center' },
});
