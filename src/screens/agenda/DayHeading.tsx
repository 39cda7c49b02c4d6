import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Day } from '@/data/model/server';
import { l, t, useLanguage } from '@/i18n';
import { useNetInfo } from '@/shell/connectivity';
import { Text } from '@/ui/basics/Text';
import { IconButton } from '@/ui/buttons/IconButton';
import { CV_UI_COLORS, fontFamilies, fontSizes, THEME_COLORS, TOUCH_SIZE } from '@/ui/theme';
import { MARGIN } from './sizes';

interface DayHeadingProps {
  day: Day;
  isToday: boolean;
  onAdd: (day: Day) => void;
}

export const DayHeading = memo(({ day, isToday, onAdd }: DayHeadingProps) => {
  useLanguage();
  const { isConnected } = useNetInfo();
  const name = l('date.formats.longDMYWithDay', day);
  return (
    <View style={styles.row}>
      <Text role="heading" aria-level={2} numberOfLines={2} style={[styles.name, isToday && styles.today]}>
        {name}
      </Text>
      <IconButton
        iconDef="add"
        size="XS"
        aria-label={t('agenda.addOnDayLabel', { day: name })}
        disabled={!isConnected}
        style={styles.add}
        onPress={() => onAdd(day)}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  row: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: MARGIN,
    borderTopWidth: 1,
    borderColor: THEME_COLORS.SEPARATOR,
  },
  name: { flex: 1, fontSize: fontSizes.XL, color: THEME_COLORS.TEXT_MUTED },
  today: { fontFamily: fontFamilies.MAIN_BOLD, color: CV_UI_COLORS.EMPHASIS_EXTRA_DARK },
  add: { width: TOUCH_SIZE, height: TOUCH_SIZE, justifyContent: 'center' },
});
