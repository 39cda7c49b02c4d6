import { View } from 'react-native';
import type { Buzz } from '@/data/model';
import { t } from '@/i18n';
import { type Glyph, Icon } from '@/ui/basics/Icon';
import { Text } from '@/ui/basics/Text';
import { fontSizes, THEME_COLORS } from '@/ui/theme';
import { projectAndTask } from '../words';
import { detailStyles as styles } from './detailStyles';

export const ReminderDetails = ({ buzz }: { buzz: Buzz }) => {
  const { when, who, isImportant, commentCount: count = 0 } = buzz.task ?? {};
  return (
    <>
      <Fact
        icon="assignment"
        caption={t('buzzDetailScreen.taskReminderWhatLabel')}
        value={projectAndTask(buzz)}
      />
      <Fact icon="event" caption={t('buzzDetailScreen.taskReminderWhenLabel')} value={when} />
      <Fact icon="person" caption={t('buzzDetailScreen.taskReminderWhoLabel')} value={who} />
      {isImportant && <Fact icon="flag" value={t('buzzDetailScreen.taskReminderIsImportant')} />}
      {count > 0 && <Fact icon="chat" value={t('buzzDetailScreen.taskReminderComments', { count })} />}
    </>
  );
};

const Fact = ({ icon, caption, value }: { icon: Glyph; caption?: string; value?: string }) => (
  <View style={styles.entry}>
    <Icon name={icon} size={fontSizes.XXL} color={THEME_COLORS.TEXT_SECONDARY} />
    <Text style={[styles.text, styles.beside]}>
      {caption && <Text style={styles.bold}>{`${caption} `}</Text>}
      {value}
    </Text>
  </View>
);
