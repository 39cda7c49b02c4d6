import { Fragment } from 'react';
import { StyleSheet, type TextProps, View } from 'react-native';
import { t } from '@/i18n';
import { AvatarBadge } from '@/ui/avatars/AvatarBadge';
import { RouteLink } from '@/ui/basics/RouteLink';
import { Text } from '@/ui/basics/Text';
import { CV_UI_COLORS, fontFamilies, fontSizes, lightShadowStyle, scaling, THEME_COLORS } from '@/ui/theme';
import { type Card, type Category, headingAt } from './categories';
import { splitAtMatches } from './highlight';

const { moderateScale } = scaling;

const SPLIT_LENGTH = 80;
const GAP = '\u00a0'.repeat(3);

const QueryHighlightText = ({ value, query, ...props }: TextProps & { value: string; query: string }) => (
  <Text {...props}>
    {splitAtMatches(value, query, SPLIT_LENGTH).map(({ text, isMatch }, index) =>
      isMatch ? (
        <Text key={index} style={styles.match}>
          {text}
        </Text>
      ) : (
        text
      ),
    )}
  </Text>
);

const ResultCard = ({ card: { text, detail, member, to, state }, query }: { card: Card; query: string }) => (
  <RouteLink to={to} state={state} style={styles.card}>
    {member && <AvatarBadge member={member} dimension={moderateScale(40)} />}
    <View style={styles.texts}>
      <QueryHighlightText value={text} query={query} numberOfLines={member && 1} style={styles.text} />
      {!!detail && <QueryHighlightText value={detail} query={query} style={styles.detail} />}
    </View>
  </RouteLink>
);

/** What was found of one kind, under the projects and tasks that it belongs to. */
export const SearchResultSection = ({ title, cards, query }: Category & { query: string }) => (
  <>
    <Text role="heading" aria-level={2} style={styles.title}>
      {t(title)}
      <Text
        style={styles.count}
      >{`${GAP}—${GAP}${t('searchScreen.sectionResultLabel', { count: cards.length })}`}</Text>
    </Text>
    {cards.map((card, index) => {
      const heading = headingAt(cards, index);
      return (
        <Fragment key={card.id}>
          {heading && <Text style={[styles.place, index > 0 && styles.laterPlace]}>{heading}</Text>}
          <ResultCard card={card} query={query} />
        </Fragment>
      );
    })}
  </>
);

const styles = StyleSheet.create({
  title: {
    marginTop: moderateScale(40),
    marginBottom: moderateScale(20),
    fontFamily: fontFamilies.MAIN_BOLD,
    fontSize: fontSizes.XLX,
    color: CV_UI_COLORS.GREY_30,
  },
  count: { color: CV_UI_COLORS.EMPHASIS },
  place: { marginBottom: moderateScale(10), fontSize: fontSizes.XL, color: CV_UI_COLORS.GREY_60 },
  laterPlace: { marginTop: moderateScale(20) },
  card: {
    ...lightShadowStyle,
    flexDirection: 'row',
    alignItems: 'center',
    gap: moderateScale(10),
    minHeight: moderateScale(65),
    marginBottom: moderateScale(10),
    paddingHorizontal: moderateScale(20),
    paddingVertical: moderateScale(10),
    borderWidth: 1,
    borderColor: THEME_COLORS.SEPARATOR,
    borderRadius: Math.ceil(moderateScale(6)),
    backgroundColor: CV_UI_COLORS.WHITE,
  },
  texts: { flex: 1, gap: moderateScale(10) },
  text: { fontSize: fontSizes.XL },
  detail: { fontSize: fontSizes.LXXL },
  match: { fontFamily: fontFamilies.MAIN_BOLD, color: CV_UI_COLORS.EMPHASIS },
});
