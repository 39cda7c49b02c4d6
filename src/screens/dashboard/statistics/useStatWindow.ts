import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { Statistic } from '@/data/model';
import { fetchStatistic } from '@/data/store/accounts/statistics.records';
import { useNetInfo } from '@/shell/connectivity';
import { useModifier } from '@/shell/requests';
import { useToday } from '@/shell/useToday';
import { StatPeriodFilter, type TodayPos } from './enums';
import {
  covers,
  getBuckets,
  getCurrentWindow,
  isSame,
  isWindow,
  moveWindow,
  type StatWindow,
} from './windows';

/** A card shows the window that its statistic was loaded for: dates and figures change together, with the answer. */
export const useStatWindow = ({ id: statId, range }: Statistic, todayPos: TodayPos) => {
  const today = useToday();
  const { run, modifying } = useModifier(fetchStatistic);
  const currentOf = (period: StatPeriodFilter) => getCurrentWindow(today, period, todayPos);
  const usual = currentOf(StatPeriodFilter.MONTH);
  const [asked, setAsked] = useState<StatWindow>();
  /** None for the usual one, which moves on with the day. */
  const [chosen, setChosen] = useState<StatWindow>();
  const [hasFailed, setHasFailed] = useState(false);
  const shown = asked && isSame(range, asked) ? asked : (chosen ?? usual);

  // One request at a time, or a late answer could undo a later press. Presses meanwhile count on from the last wish.
  const wish = useRef<StatWindow>(undefined);
  const ask = async (window: StatWindow): Promise<void> => {
    setAsked(window);
    const hasCome = await run({ statId, ...window });
    setAsked(undefined);
    setHasFailed(!hasCome);
    if (hasCome) setChosen(isSame(window, usual) ? undefined : window);
    if (wish.current && wish.current !== window) return ask(wish.current);
    wish.current = undefined;
  };
  const show = (window: StatWindow) => {
    const isAsking = wish.current !== undefined;
    wish.current = window;
    if (!isAsking) ask(window);
  };
  const reload = () => show(wish.current ?? shown);

  // The load of all cards brings the totals of eleven months, also over a window that was chosen before it came.
  const lacksTotals = useNetInfo().isConnected && !isWindow(range);
  const askForTotals = useEffectEvent(reload);
  useEffect(() => {
    if (lacksTotals) askForTotals();
  }, [lacksTotals]);

  return {
    window: shown,
    buckets: getBuckets(shown, today),
    /** Not so while the store holds what an earlier visit has left there. */
    isLoaded: covers(range, shown),
    hasTotals: isSame(range, shown),
    isLoading: modifying || (lacksTotals && !hasFailed),
    reload,
    changePeriod: (period: StatPeriodFilter) => show(currentOf(period)),
    move: (direction: 1 | -1) => show(moveWindow(wish.current ?? shown, direction)),
  };
};
