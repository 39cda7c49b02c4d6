import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { fetchBadges } from '@/data/store/accounts/badges.records';
import type { UserBadge } from '@/data/store/accounts/extendedMember';
import { t, useLanguage } from '@/i18n';
import { useApiData } from '@/shell/requests';
import { Text } from '../basics/Text';
import { ThemedButton } from '../buttons/ThemedButton';
import { Throbber } from '../buttons/Throbber';
import { TryAgain } from '../pages/TryAgain';
import { CV_UI_COLORS, fontFamilies, fontSizes, scaling } from '../theme';
import { BadgeItem, ExpertBadge } from './BadgeItem';
import { isExpert, summariseBadges } from './badgeLevels';

const { moderateScale } = scaling;

const Totals = ({ count, level, isLoading }: { count: number; level: number; isLoading: boolean }) => (
  <View style={styles.totals}>
    <Text style={styles.count}>
      {isLoading ? t('userScreen.badges.fetchBadgeLabel') : t('userScreen.badges.badgesLabel', { count })}
    </Text>
    <View style={styles.pill}>
      <Text style={styles.level}>
        {t('userScreen.badges.badgeGlobalLevelLabel')}{' '}
        <Text style={styles.levelNumber}>{isLoading ? '—' : level}</Text>
      </Text>
    </View>
    {isLoading && <Throbber isVisible size="small" style={styles.throbber} />}
  </View>
);

interface BadgeListProps {
  badgeList: readonly UserBadge[];
  /** They are somebody else's, not the user's own. */
  isMemberBadge?: boolean;
}

/** The badges of one person. It loads their catalogue by itself, and scrolls with what stands around it. */
export const BadgeList = ({ badgeList, isMemberBadge = false }: BadgeListProps) => {
  const currentLocale = useLanguage();
  const { load } = useApiData({ fetchers: [fetchBadges({ currentLocale })], isInBackground: true });
  const [displayAll, setDisplayAll] = useState(!isMemberBadge);
  const { count, globalLevel, shown, canSwitch } = summariseBadges(badgeList, displayAll);
  const expert = badgeList.find(isExpert);
  return (
    <View style={styles.list}>
      {expert && <ExpertBadge entry={expert} isMemberBadge={isMemberBadge} />}
      {!expert && isMemberBadge && (
        <Totals count={count} level={globalLevel} isLoading={load.status === 'loading'} />
      )}
      {shown.map((entry) => (
        <BadgeItem key={entry.badgeId} entry={entry} isMemberBadge={isMemberBadge} />
      ))}
      {load.status === 'failed' && <TryAgain isInline onPress={load.retry} />}
      {isMemberBadge && canSwitch && (
        <ThemedButton
          size="S"
          title={t(
            displayAll ? 'userScreen.badges.displayMyBadgesLabel' : 'userScreen.badges.displayAllBadgesLabel',
          )}
          onPress={() => setDisplayAll(!displayAll)}
        />
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  list: { gap: moderateScale(15) },
  totals: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: moderateScale(12) },
  count: { fontSize: fontSizes.XLLX },
  pill: {
    paddingVertical: moderateScale(3),
    paddingHorizontal: moderateScale(12),
    borderWidth: 1,
    borderColor: CV_UI_COLORS.EMPHASIS,
    borderRadius: moderateScale(30),
  },
  level: { fontSize: fontSizes.XL, color: CV_UI_COLORS.EMPHASIS },
  levelNumber: { fontFamily: fontFamilies.MAIN_BOLD, color: CV_UI_COLORS.EMPHASIS },
  throbber: { marginLeft: 'auto' },
});
