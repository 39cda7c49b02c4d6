import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Statistic } from '@/data/model';
import { getStringPeriodFromIntPeriod } from '@/data/store/accounts/statistics.records';
import { t, useLanguage } from '@/i18n';
import { Coverable } from '@/ui/basics/Coverable';
import { Text } from '@/ui/basics/Text';
import { Throbber, throbberSizes } from '@/ui/buttons/Throbber';
import { TryAgain } from '@/ui/pages/TryAgain';
import { CV_UI_COLORS, fontSizes, lightShadowStyle, scaling } from '@/ui/theme';
import { ChartType, type StatProjectFilter, type TodayPos } from './enums';
import { averageOf, getColumns } from './figures';
import { describeWindow } from './labels';
import { StatPeriodButtons, StatWindowLabel } from './periodControls';
import { StatBarChart } from './StatBarChart';
import { CountTotals, ProgressTotals } from './totals';
import { useStatWindow } from './useStatWindow';

const { moderateScale } = scaling;

const totalsOf: Partial<Record<string, typeof CountTotals>> = {
  [ChartType.SIMPLE_COUNT]: CountTotals,
  [ChartType.PROGRESS_COUNT]: ProgressTotals,
};

interface StatCardProps {
  stat: Statistic;
  dateDisplayType: TodayPos;
  projectFilter: StatProjectFilter;
  /** The statistics of all cards are on their way. */
  isListLoading: boolean;
}

export const StatCard = memo(({ stat, dateDisplayType, projectFilter, isListLoading }: StatCardProps) => {
  useLanguage();
  const { window, buckets, isLoaded, hasTotals, isLoading, reload, changePeriod, move } = useStatWindow(
    stat,
    dateDisplayType,
  );
  const { periodType } = window;
  const [period] = getStringPeriodFromIntPeriod(periodType);
  const Totals = totalsOf[stat.chartType];
  const isAwaited = isLoading || (isListLoading && !hasTotals);
  const isMissing = !hasTotals && !isAwaited;

  return (
    <View role="group" aria-label={stat.name} style={styles.card}>
      <View style={styles.head}>
        <Text role="heading" aria-level={2} style={styles.title}>
          {stat.name}
        </Text>
        {isAwaited && <Throbber isVisible size={throbberSizes.SMALL} style={styles.throbber} />}
      </View>
      {Totals && isMissing && <TryAgain isInline onPress={reload} />}
      {Totals && !isMissing && (
        <Coverable isCovered={!hasTotals} style={[styles.totals, !hasTotals && styles.unseen]}>
          <Totals stat={stat} projectFilter={projectFilter} />
        </Coverable>
      )}
      {Totals && stat.periodicCounts && (
        <>
          <StatPeriodButtons currentFilter={periodType} handleFilterChange={changePeriod} />
          <StatWindowLabel label={describeWindow(buckets, periodType)} onMove={move} />
          <StatBarChart
            // Each window has its own selection.
            key={`${periodType} ${window.start} ${isLoaded}`}
            columns={getColumns(buckets, isLoaded ? stat.periodicCounts[period] : undefined)}
            average={hasTotals ? averageOf(stat, projectFilter) : undefined}
            emptyLabel={isLoaded ? t('dashboardScreen.statistics.noActivity') : ''}
            periodFilter={periodType}
            projectFilter={projectFilter}
            dateDisplayType={dateDisplayType}
          />
        </>
      )}
    </View>
  );
});

const INSET = moderateScale(20);

const styles = StyleSheet.create({
  card: {
    gap: moderateScale(10),
    paddingTop: moderateScale(15),
    paddingBottom: INSET,
    borderRadius: 5,
    backgroundColor: CV_UI_COLORS.WHITE,
    ...lightShadowStyle,
  },
  head: { justifyContent: 'center', paddingLeft: INSET, paddingRight: 2 * INSET },
  title: { fontSize: fontSizes.XLLX },
  throbber: { position: 'absolute', right: INSET },
  totals: { paddingHorizontal: INSET },
  unseen: { opacity: 0 },
});
