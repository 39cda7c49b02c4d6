import type { Timelog } from '@/data/model';
import type { CustomValue } from '@/data/model/server';

/** The timelog with its total, and with the service's custom values under the name that the store uses. */
export function computeTimelog<Given extends Partial<Timelog> & { customValues?: CustomValue[] }>(
  timelog: Given,
) {
  const { estimated, achieved, remaining, customValues } = timelog;
  const total =
    remaining != null
      ? (achieved ?? 0) + remaining
      : estimated != null
        ? Math.max(estimated, achieved ?? 0)
        : (achieved ?? null);
  return {
    ...timelog,
    total,
    ...(customValues !== undefined && { subscriptionCustomValues: customValues }),
  };
}
