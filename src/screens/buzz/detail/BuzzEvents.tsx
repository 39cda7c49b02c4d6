import { View } from 'react-native';
import type { Buzz } from '@/data/model';
import { l, t } from '@/i18n';
import { AvatarBadge } from '@/ui/avatars/AvatarBadge';
import { Text } from '@/ui/basics/Text';
import { fontSizes } from '@/ui/theme';
import { detailStyles as styles } from './detailStyles';

/** What has lately happened where a message points to, newest first. */
export const BuzzEvents = ({ buzz: { events, task } }: { buzz: Buzz }) => {
  if (!events?.length) return <Text style={styles.text}>{t('buzzDetailScreen.noEventLabel')}</Text>;
  return [...events]
    .sort((one, other) => Date.parse(other.when) - Date.parse(one.when))
    .map(({ id, taskName, eventName, eventValue, when }) => (
      <View key={id} style={styles.entry}>
        <AvatarBadge shadow dimension={fontSizes.XXL} />
        <View style={styles.beside}>
          {!task && !!taskName && <Text style={styles.bold}>{taskName}</Text>}
          {!!eventName && <Text style={styles.emphasis}>{eventName}</Text>}
          {eventValue != null && <Text style={styles.text}>{eventValue || ' '}</Text>}
          <Text
            style={styles.date}
          >{`${l('date.formats.longDMYWithDay', when)} - ${l('date.formats.hour', when)}`}</Text>
        </View>
      </View>
    ));
};
