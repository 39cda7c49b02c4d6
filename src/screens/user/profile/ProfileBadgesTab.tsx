import { StyleSheet } from 'react-native';
import { fetchBadges, fetchMyBadges, getUserBadges } from '@/data/store/accounts/badges.records';
import { useLanguage } from '@/i18n';
import { useApiData } from '@/shell/requests';
import { BadgeList } from '@/ui/badges/BadgeList';
import { ScrollView } from '@/ui/basics/ScrollView';
import { WhenLoaded } from '@/ui/pages/WhenLoaded';
import { scaling } from '@/ui/theme';

export const ProfileBadgesTab = () => {
  const currentLocale = useLanguage();
  const { data, load } = useApiData({
    selectors: [getUserBadges()],
    fetchers: [{ ...fetchBadges({ currentLocale }), runtimeCache: false }, fetchMyBadges()],
  });
  return (
    <WhenLoaded load={load}>
      {/* Nothing in it takes the focus, without which no key scrolls it. */}
      <ScrollView tabIndex={0} contentContainerStyle={styles.page}>
        <BadgeList badgeList={data.myBadges} />
      </ScrollView>
    </WhenLoaded>
  );
};

const styles = StyleSheet.create({ page: { padding: scaling.moderateScale(20) } });
