import { StyleSheet, View } from 'react-native';
import type { Statistic } from '@/data/model';
import { Text } from '@/ui/basics/Text';
import { CV_UI_COLORS, fontSizes, scaling, THEME_COLORS } from '@/ui/theme';
import { StatProjectFilter } from './enums';
import { countsOf, getSegments, kindColors, sumOf } from './figures';
import { describeCounts } from './labels';

const { moderateScale } = scaling;

interface TotalsProps {
  stat: Statistic;
  projectFilter: StatProjectFilter;
}

export const CountTotals = ({ stat, projectFilter }: TotalsProps) => {
  const counts = countsOf(stat);
  return (
    <View accessible role="img" aria-label={describeCounts(counts, projectFilter)} style={styles.line}>
      <Text style={styles.sum}>{sumOf(counts, projectFilter)}</Text>
      {projectFilter === StatProjectFilter.ALL && (
        <View style={styles.split}>
          <Text style={[styles.detail, { color: kindColors.pro }]}>{counts.pro}</Text>
          <Text style={styles.detail}> - </Text>
          <Text style={[styles.detail, { color: kindColors.perso }]}>{counts.perso}</Text>
        </View>
      )}
    </View>
  );
};

export const ProgressTotals = ({ stat, projectFilter }: TotalsProps) => {
  const counts = countsOf(stat);
  const sum = sumOf(counts, projectFilter);
  const total = stat.total ?? 0;
  return (
    <>
      <View style={[styles.line, styles.apart]}>
        <Text style={styles.detail}>
          <Text style={styles.sum}>{sum}</Text> / {total}
        </Text>
        <Text style={styles.detail}>{total && Math.round((sum / total) * 100)} %</Text>
      </View>
      <View aria-hidden style={styles.bar}>
        {total > 0 &&
          getSegments(counts, projectFilter).map(({ kind }) => (
            <View
              key={kind}
              style={{
                width: `${(counts[kind] / Math.max(total, sum)) * 100}%`,
                backgroundColor: kindColors[kind],
              }}
            />
          ))}
      </View>
    </>
  );
};

const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: moderateScale(12) },
  apart: { alignItems: 'baseline', justifyContent: 'space-between' },
  sum: { fontSize: fontSizes.XXXXL, color: CV_UI_COLORS.EMPHASIS },
  detail: { fontSize: fontSizes.XLLX, color: THEME_COLORS.TEXT_MUTED },
  split: {
    flexDirection: 'row',
    paddingLeft: moderateScale(12),
    borderLeftWidth: 1,
    borderLeftColor: THEME_COLORS.GREY_77,
  },
  bar: {
    flexDirection: 'row',
    height: moderateScale(6),
    marginVertical: moderateScale(8),
    borderRadius: moderateScale(3),
    overflow: 'hidden',
    backgroundColor: CV_UI_COLORS.GREY_95,
  },
});
