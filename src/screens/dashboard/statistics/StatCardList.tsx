import { StyleSheet } from 'react-native';
import { fetchStatistics, getStatistics } from '@/data/store/accounts/statistics.records';
import { useApiData } from '@/shell/requests';
import { useToday } from '@/shell/useToday';
import { ScrollView } from '@/ui/basics/ScrollView';
import { WhenLoaded } from '@/ui/pages/WhenLoaded';
import { CV_UI_COLORS, scaling } from '@/ui/theme';
import { type StatProjectFilter, StatType, TodayPos } from './enums';
import { StatCard } from './StatCard';
import { getFirstRange } from './windows';

const { START_TODAY, END_TODAY } = TodayPos;

const CARDS = [
  [StatType.STATCARD_TASK_PLANNED, START_TODAY],
  [StatType.TASK_COMPLETED, END_TODAY],
  [StatType.STATCARD_TASK_IMPORTANT, START_TODAY],
  [StatType.STATCARD_BUZZ_SENT, END_TODAY],
  [StatType.DELEGATE_TASKS, START_TODAY],
  [StatType.STATCARD_TASK_ASSIGNED_TODO, START_TODAY],
  [StatType.STATCARD_TASK_ASSIGNED, START_TODAY],
] as const;

export const StatCardList = ({ projectFilter }: { projectFilter: StatProjectFilter }) => {
  const { data, load, fetching } = useApiData({
    selectors: [getStatistics()],
    fetchers: [fetchStatistics(getFirstRange(useToday()))],
  });
  return (
    <WhenLoaded load={load} isKnown={data.stats.length > 0}>
      <ScrollView style={styles.ground} contentContainerStyle={styles.cards}>
        {CARDS.map(([statId, dateDisplayType]) => {
          const stat = data.stats.find(({ id }) => id === statId);
          return (
            stat && (
              <StatCard
                key={statId}
                stat={stat}
                dateDisplayType={dateDisplayType}
                projectFilter={projectFilter}
                isListLoading={fetching.fetchStatistics === 'PENDING'}
              />
            )
          );
        })}
      </ScrollView>
    </WhenLoaded>
  );
};

const styles = StyleSheet.create({
  ground: { backgroundColor: CV_UI_COLORS.GREY_98 },
  cards: { gap: scaling.moderateScale(12), padding: scaling.moderateScale(10) },
});
