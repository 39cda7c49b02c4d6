import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { type Glyph, Icon } from '@/ui/basics/Icon';
import { Text } from '@/ui/basics/Text';
import { CV_UI_COLORS, circle, fontFamilies, fontSizes, scaling, shadowStyle } from '@/ui/theme';

const { moderateScale } = scaling;
const { COMPLEMENTARY, EMPHASIS, GOLD, WHITE } = CV_UI_COLORS;

const Disc = ({ icon, color, size }: { icon: Glyph; color: string; size: number }) => (
  <View style={[styles.disc, circle(moderateScale(size)), { backgroundColor: color }]}>
    <Icon name={icon} size={moderateScale(size * 0.6)} color={WHITE} />
  </View>
);

/** Two people, and what both of them get out of it. */
export const SponsorshipPicture = () => (
  <View aria-hidden style={styles.people}>
    <Disc icon="person" color={EMPHASIS} size={72} />
    <Disc icon="redeem" color={GOLD} size={44} />
    <Disc icon="person-add" color={COMPLEMENTARY} size={72} />
  </View>
);

export const GiftCardPicture = () => (
  <View aria-hidden style={styles.card}>
    <Icon name="card-giftcard" size={fontSizes.XXXXXXL} color={WHITE} />
    <Text maxFontSizeMultiplier={1} style={styles.cardText}>
      {t('sponsorshipsScreen.giftCard')}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  people: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: moderateScale(12),
    marginTop: moderateScale(8),
  },
  disc: { alignItems: 'center', justifyContent: 'center' },
  card: {
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    width: moderateScale(160),
    height: moderateScale(100),
    marginVertical: moderateScale(8),
    borderRadius: moderateScale(10),
    backgroundColor: EMPHASIS,
    ...shadowStyle,
  },
  cardText: { fontFamily: fontFamilies.MAIN_BOLD, fontSize: fontSizes.XLLX, color: WHITE },
});
