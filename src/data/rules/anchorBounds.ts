/*
 * Works out how far anchored tasks limit the ones that links tie to them. Two sets of limits, the
 * earliest and the latest times, are built on the same nodes and read by a node's index. What they
 * hold from predecessors and from successors makes up the eight bounds of a task.
 */
import type { AnchorBounds } from '@/data/model';
import type { MaybeTimeslot } from '@/data/time';
import { linkTasks } from './graph';
import { Limits, type Side } from './limits';
import type { Plan, PlanLink, PlannedTask } from './plan';

const always = () => true;
/**
 * A lag of 0 is frozen too; null and undefined make a plain link.
 */
const whenFrozen = (link: PlanLink) => link.frozenLength != null;
/**
 * A plain link makes a successor wait but lets a predecessor finish as early as it likes, so an
 * earliest time goes backwards over frozen links alone. For the latest times it is the other way
 * round.
 */
const EARLIEST: Side = { tighter: 1, bindsSuccessors: always, bindsPredecessors: whenFrozen };
const LATEST: Side = { tighter: -1, bindsSuccessors: whenFrozen, bindsPredecessors: always };

/**
 * Null and undefined both count as no bound, so a task that never had the field isn't taken for
 * changed.
 */
const isSame = (a: MaybeTimeslot, b: MaybeTimeslot) =>
  a === b || (!a && !b) || (a?.date === b?.date && a?.offset === b?.offset && a?.unit === b?.unit);

/** What anchored tasks leave to those that links tie to them; gives back the tasks whose bounds change. */
export function updateAnchorBounds<T extends PlannedTask>(plan: Plan<T>): T[] {
  const nodes = linkTasks(plan);
  const earliest = new Limits(nodes, plan.workHours, EARLIEST);
  const latest = new Limits(nodes, plan.workHours, LATEST);
  return nodes.flatMap(({ task, index }) => {
    const bounds: AnchorBounds = {
      minStart: earliest.fromPredecessors[index]?.start ?? null,
      minFinishFromStart: earliest.fromPredecessors[index]?.finish ?? null,
      maxStart: latest.fromPredecessors[index]?.start ?? null,
      maxFinishFromStart: latest.fromPredecessors[index]?.finish ?? null,
      minFinish: earliest.fromSuccessors[index]?.finish ?? null,
      minStartFromFinish: earliest.fromSuccessors[index]?.start ?? null,
      maxFinish: latest.fromSuccessors[index]?.finish ?? null,
      maxStartFromFinish: latest.fromSuccessors[index]?.start ?? null,
    };
    const names = Object.keys(bounds) as (keyof AnchorBounds)[];
    const hasChanged = names.some((name) => !isSame(bounds[name], task.gantt[name]));
    // All eight bounds are written, nulls included, which clears those of an anchor that is gone.
    return hasChanged ? [{ ...task, gantt: { ...task.gantt, ...bounds } }] : [];
  });
}
