import { compareTimeslots, type MaybeTimeslot, SHIFT_TIMESLOT_MODE, type WorkHours } from '@/data/time';
import type { Node } from './graph';
import { finishBefore, startAfter } from './lags';
import type { PlanLink, PlannedTask } from './plan';
import { Sweep } from './sweep';

const { S_TO_F, F_TO_S } = SHIFT_TIMESLOT_MODE;

/** Lags that contradict each other could tighten limits for very long. */
const MOST_LOOKS = 16;

/** The tasks over which a limit came. It never comes back to one of them, so that circles of links end. */
interface Way {
  index: number;
  by: Way | null;
  first: number;
  last: number;
}
const goOn = (by: Way | null, index: number): Way => ({
  index,
  by,
  first: Math.min(index, by?.first ?? index),
  last: Math.max(index, by?.last ?? index),
});
function leadsOver(way: Way, index: number) {
  if (index < way.first || index > way.last) return false;
  for (let step: Way | null = way; step; step = step.by) if (step.index === index) return true;
  return false;
}

interface Limit {
  start: MaybeTimeslot;
  finish: MaybeTimeslot;
  way: Way;
}

/** How early anchored tasks let others lie, or how late. */
export interface Side {
  /** 1 when limits tighten by getting later, -1 by getting earlier. */
  tighter: 1 | -1;
  bindsSuccessors: (link: PlanLink) => boolean;
  bindsPredecessors: (link: PlanLink) => boolean;
}

/** Carries the dates of anchored tasks over the links to the tasks that these limit. */
export class Limits<T extends PlannedTask> {
  /** By the place of the task in the order of the nodes. */
  readonly fromPredecessors: Limit[] = [];
  readonly fromSuccessors: Limit[] = [];
  private readonly workHours: WorkHours;
  private readonly side: Side;
  private readonly ofAnchors: Limit[] = [];
  private readonly looks: number[] = [];
  private readonly sweep: Sweep<Node<T>>;

  constructor(nodes: readonly Node<T>[], workHours: WorkHours, side: Side) {
    this.workHours = workHours;
    this.side = side;
    this.sweep = new Sweep(nodes);
    for (const node of nodes) {
      if (!node.task.isAnchor) continue;
      this.ofAnchors[node.index] = { ...node.task.gantt, way: goOn(null, node.index) };
      this.passOn(node);
    }
    this.sweep.run(
      (node) => this.mayLook(node) && this.bindSuccessors(node),
      (node) => this.mayLook(node) && this.bindPredecessors(node),
    );
  }

  private passOn(node: Node<T>) {
    this.sweep.forward.add(node);
    this.sweep.backward.add(node);
  }

  private mayLook({ index }: Node<T>) {
    this.looks[index] = (this.looks[index] ?? 0) + 1;
    return this.looks[index] <= MOST_LOOKS;
  }

  private isTighter(limit: MaybeTimeslot, than: MaybeTimeslot) {
    return !than || compareTimeslots(limit, than) === this.side.tighter;
  }

  /** The tightest limit of a task that did not come over the one it is meant for. */
  private find(end: 'start' | 'finish', of: Node<T>, target: Node<T>) {
    let found: Limit | undefined;
    for (const limits of [this.ofAnchors, this.fromPredecessors, this.fromSuccessors]) {
      const limit = limits[of.index];
      if (limit?.[end] && this.isTighter(limit[end], found?.[end]) && !leadsOver(limit.way, target.index)) {
        found = limit;
      }
    }
    return found;
  }

  private bindSuccessors(from: Node<T>) {
    for (const { link, to } of from.successors) {
      const limit = this.side.bindsSuccessors(link) && this.find('finish', from, to);
      if (!limit) continue;
      const start = startAfter(link, limit.finish!, to.task, this.workHours);
      if (!this.isTighter(start, this.fromPredecessors[to.index]?.start)) continue;
      const { length, isAnytime } = to.task;
      const finish = length ? this.workHours.getNthNextTimeslot(start, length, S_TO_F, isAnytime) : null;
      this.fromPredecessors[to.index] = { start, finish, way: goOn(limit.way, to.index) };
      this.passOn(to);
    }
  }

  private bindPredecessors(to: Node<T>) {
    for (const { link, from } of to.predecessors) {
      const limit = this.side.bindsPredecessors(link) && this.find('start', to, from);
      if (!limit) continue;
      const finish = finishBefore(link, limit.start!, from.task, this.workHours);
      if (!this.isTighter(finish, this.fromSuccessors[from.index]?.finish)) continue;
      const { length, isAnytime } = from.task;
      const start = length ? this.workHours.getNthPreviousTimeslot(finish, length, F_TO_S, isAnytime) : null;
      this.fromSuccessors[from.index] = { start, finish, way: goOn(limit.way, from.index) };
      this.passOn(from);
    }
  }
}
