import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { Id } from '@/data/model/server';
import { fetchAccountMemberTimelogs } from '@/data/store/accounts/agenda.records';
import { type Load, useApiData } from '@/shell/requests';
import { useComeback } from '@/shell/useComeback';
import { type Month, weeksAround } from './months';

/** Loads each month once, when it comes into sight; one that has failed, whenever it does. Tells of those in sight. */
export const useMonthLoads = (memberId: Id, inSight: readonly Month[]): Load => {
  const { run, isConnected } = useApiData({ modifiers: [fetchAccountMemberTimelogs], isInBackground: true });
  const asked = useRef(new Set<Month>());
  const [statuses, setStatuses] = useState<Record<Month, Load['status']>>({});

  const ask = async (month: Month) => {
    const tell = (status: Load['status']) => setStatuses((others) => ({ ...others, [month]: status }));
    asked.current.add(month);
    tell('loading');
    const param = { memberId, ...weeksAround(month), queryView: 'agenda' };
    const isThere = await run('fetchAccountMemberTimelogs', param);
    if (!isThere) asked.current.delete(month);
    tell(isThere ? 'there' : 'failed');
  };
  const askForMissing = () => {
    for (const month of inSight) if (!asked.current.has(month)) void ask(month);
  };

  const onSight = useEffectEvent((_months: string) => isConnected && askForMissing());
  const months = inSight.join();
  useEffect(() => void onSight(months), [months]);
  useComeback(askForMissing);

  const shown = inSight.map((month) => statuses[month] ?? (isConnected ? 'loading' : 'failed'));
  const status = (['failed', 'loading'] as const).find((worst) => shown.includes(worst)) ?? 'there';
  return { status, retry: askForMissing };
};
