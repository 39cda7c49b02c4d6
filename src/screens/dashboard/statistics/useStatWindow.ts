import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { Statistic } from '@/data/model';
import { fetchStatistic } from '@/data/store/accounts/statistics.records';
import { useNetInfo } from '@/shell/connectivity';
import { useModifier } from '@/shell/requests';
import { useToday } from '@/shell/useToday';
import { StatPeriodFilter, type TodayPos } from './enums';
import { covers, getBuckets, getCurrentWindow, isWindow, moveWindow, type StatWindow } from './windows';

/** A card shows the window that its statistic was loaded for: dates and figures change together, with the answer. */
export const useStatWindow = ({ id: statId, range }: Statistic, todayPos: TodayPos) => {
  const today = useToday();
  const { run, modifying } = useModifier(fetchStatistic);
  const currentOf = (period: StatPeriodFilter) => getCurrentWindow(today, period, todayPos);
  const [hasAsked, setHasAsked] = useState(false);
  const shown = hasAsked && isWindow(range) ? range : currentOf(StatPeriodFilter.MONTH);

  // One request at a time, or a late answer could undo a later press. Presses meanwhile count on from the last wish.
  const wish = useRef<StatWindow>(undefined);
  const ask = async (window: StatWindow): Promise<void> => {
    await run({ statId, ...window });
    if (wish.current && wish.current !== window) return ask(wish.current);
    wish.current = undefined;
  };
  const show = (window: StatWindow) => {
    const isAsking = wish.current !== undefined;
    wish.current = window;
    setHasAsked(true);
    if (!isAsking) ask(window);
  };

  // The first load has the columns of all cards, but its totals are those of eleven months.
  const isLoaded = covers(range, shown);
  const lacksTotals = useNetInfo().isConnected && isLoaded && !isWindow(range);
  const askForTotals = useEffectEvent(() => show(wish.current ?? shown));
  useEffect(() => {
    if (lacksTotals) askForTotals();
  }, [lacksTotals]);

  return {
    window: shown,
    buckets: getBuckets(shown, today),
    /** Not so while the store holds what an earlier visit has left there. */
    isLoaded,
    hasTotals: isLoaded && isWindow(range),
    isLoading: modifying,
    changePeriod: (period: StatPeriodFilter) => show(currentOf(period)),
    move: (direction: 1 | -1) => show(moveWindow(wish.current ?? shown, direction)),
  };
};
