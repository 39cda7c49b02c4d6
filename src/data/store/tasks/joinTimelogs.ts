import type { Store } from '@/data/manager/storeTypes';
import type { TaskPayload, Timelog } from '@/data/model';
import { idsOf } from '../idLists';
import { isTemporaryId } from './temporaryIds';

const placeOf = ({ memberId, periodType, periodDate }: Timelog) =>
  `${memberId} ${periodType ?? ''} ${periodDate ?? ''}`;

/** A temporary timelog is the service's one of the same member and period. */
const standsFor = (known: Timelog, told: Timelog) =>
  known.id === told.id || (isTemporaryId(known.id) && placeOf(known) === placeOf(told));

/**
 * A row tells the timelogs over the whole task, and of the dated ones the first and the last. The known ones between
 * these two hold only as long as both are known: otherwise the task has moved.
 */
function holdingBeside({ firstTimelog: first, lastTimelog: last }: TaskPayload, known: readonly Timelog[]) {
  if (first === undefined) return known;
  const isKnown = (end: Timelog) => known.some((timelog) => standsFor(timelog, end));
  if (!first || !last || !isKnown(first) || !isKnown(last)) return [];
  return known.filter(
    ({ periodDate }) => periodDate && periodDate >= first.periodDate! && periodDate <= last.periodDate!,
  );
}

/** Adds the timelogs that an answer tells to the known ones. A member has one in a period. */
export function joinTimelogs({ collections }: Store, payload: TaskPayload, told: readonly Timelog[]) {
  const { id } = payload;
  const known = collections
    .get('taskTimelogs')
    .getEntities(collections.get('tasks').getEntity(id)?.timelogsIds);
  if (known.length + told.length === 0) return;
  const holding = new Set(holdingBeside(payload, known));
  const toldAt = new Map(told.map((timelog) => [placeOf(timelog), timelog.id]));
  const kept = known.flatMap(
    (timelog) => toldAt.get(placeOf(timelog)) ?? (holding.has(timelog) ? timelog.id : []),
  );
  collections.get('tasks').setEntity({ id, timelogsIds: [...new Set([...kept, ...idsOf(told)])] });
}
