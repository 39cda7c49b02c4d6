import { compareTimeslots, type Timeslot, timeUnitsKeys, type WorkHours } from '@/data/time';
import { linkTasks, type Node } from './graph';
import { type Cause, type Group, groupByFrozenLinks, inTurns, isCausedBy, isFrozen, isTied } from './groups';
import { finishBefore, startAfter } from './lags';
import { applyPlanningMode, finishAt, type Plan, type PlannedTask, startAt } from './plan';
import { Sweep } from './sweep';

const PLAIN = {};

/** Where a plain link wants a task to start or to finish. */
interface Push<T extends PlannedTask> {
  node: Node<T>;
  from: Timeslot;
  to: Timeslot;
  cause: Cause<T> | null;
}

/** Moves tasks of a plan and keeps the links between them: frozen ones take along, plain ones only push. */
class Cascade<T extends PlannedTask> {
  private readonly nodes: readonly Node<T>[];
  private readonly workHours: WorkHours;
  private readonly groups: readonly Group<T>[];
  /** The tasks as they are by now, in the order of the nodes. */
  private readonly now: T[];
  private readonly delayed = new Set<Node<T>>();
  private readonly advanced = new Set<Node<T>>();
  /** Forward those that may start too early, backward those that may finish too late. */
  private readonly sweep: Sweep<Group<T>>;

  constructor(plan: Plan<T>) {
    this.nodes = linkTasks(plan);
    this.workHours = plan.workHours;
    this.groups = groupByFrozenLinks(this.nodes);
    this.now = this.nodes.map((node) => node.task);
    this.sweep = new Sweep(
      inTurns(this.groups, ({ predecessors }) => predecessors.map(({ from }) => from)),
      inTurns(this.groups, ({ successors }) => successors.map(({ to }) => to)),
    );
  }

  /** The first task decides, and what it takes along: being the cause of all other moves, nothing moves them again. */
  start(mover: T) {
    const node = this.nodes.find(({ task }) => task.id === mover.id);
    if (!node) return;
    this.place(node, mover);
    this.sweep.run(
      (next) => this.push(next, (one) => this.findDelay(one), startAt),
      (previous) => this.push(previous, (one) => this.findAdvance(one), finishAt),
    );
  }

  /** Gives a task its time. The first link that reaches another one decides where that goes. */
  private place(first: Node<T>, placed: T, by: Cause<T> | null = null) {
    const group = this.groups[first.index]!;
    group.cause = { group, by };

    const reached = new Set([first]);
    const moves = [{ node: first, task: placed }];
    const takeAlong = (node: Node<T>, move: (task: T) => T) => {
      if (reached.has(node)) return;
      reached.add(node);
      moves.push({ node, task: move(this.now[node.index]!) });
    };
    for (const { node, task } of moves) {
      const { start, finish } = task.gantt;
      const before = this.now[node.index]!.gantt;
      this.now[node.index] = task;

      const startMove = compareTimeslots(start, before.start);
      const finishMove = compareTimeslots(finish, before.finish);
      if (finishMove > 0) this.delay(node);
      if (startMove < 0) this.advance(node);
      for (const edge of finishMove ? node.successors.filter(isFrozen) : []) {
        takeAlong(edge.to, (next) =>
          startAt(next, startAfter(edge.link, finish!, next, this.workHours), this.workHours),
        );
      }
      for (const edge of startMove ? node.predecessors.filter(isFrozen) : []) {
        takeAlong(edge.from, (previous) =>
          finishAt(previous, finishBefore(edge.link, start!, previous, this.workHours), this.workHours),
        );
      }
    }
  }

  private delay(node: Node<T>) {
    this.delayed.add(node);
    for (const edge of node.successors)
      if (!isFrozen(edge)) this.sweep.forward.add(this.groups[edge.to.index]!);
  }

  private advance(node: Node<T>) {
    this.advanced.add(node);
    for (const edge of node.predecessors)
      if (!isFrozen(edge)) this.sweep.backward.add(this.groups[edge.from.index]!);
  }

  /**
   * A frozen group has one turn, or lags that contradict each other would move it for ever. The member that is pushed
   * furthest takes the others along; one of them may still be in the way where its lag was not exact, or rounds otherwise.
   */
  private push(group: Group<T>, find: (node: Node<T>) => Push<T> | null, moveTo: typeof startAt) {
    if (group.cause && isTied(group)) return;
    const distance = ({ from, to }: Push<T>) =>
      Math.abs(this.workHours.getDeltaBetweenTimeslotsInTargetUnit(from, to, timeUnitsKeys.hours));
    const pushes = group.members.flatMap((node) => find(node) ?? []);
    pushes.sort((one, other) => distance(other) - distance(one));
    pushes.forEach((first, turn) => {
      const { node } = first;
      const push = turn === 0 ? first : find(node);
      if (push) this.place(node, moveTo(this.now[node.index]!, push.to, this.workHours), push.cause);
    });
  }

  private findDelay(node: Node<T>) {
    const task = this.now[node.index]!;
    const from = task.gantt.start;
    if (!from) return null;
    let push = null as Push<T> | null;
    for (const edge of node.predecessors) {
      const { finish } = this.now[edge.from.index]!.gantt;
      const start: Timeslot = push?.to ?? from;
      if (isFrozen(edge) || !this.delayed.has(edge.from) || compareTimeslots(finish, start) <= 0) continue;
      const to = startAfter(PLAIN, finish!, task, this.workHours);
      const { cause } = this.groups[edge.from.index]!;
      if (compareTimeslots(to, start) > 0 && this.mayPush(cause, node)) push = { node, from, to, cause };
    }
    return push;
  }

  private findAdvance(node: Node<T>) {
    const task = this.now[node.index]!;
    const from = task.gantt.finish;
    if (!from) return null;
    let push = null as Push<T> | null;
    for (const edge of node.successors) {
      const { start } = this.now[edge.to.index]!.gantt;
      if (isFrozen(edge) || !this.advanced.has(edge.to) || compareTimeslots(push?.to ?? from, start) <= 0)
        continue;
      const { cause } = this.groups[edge.to.index]!;
      if (this.mayPush(cause, node))
        push = { node, from, to: finishBefore(PLAIN, start!, task, this.workHours), cause };
    }
    return push;
  }

  private mayPush(cause: Cause<T> | null, { index }: Node<T>) {
    return !isCausedBy(cause, this.groups[index]!);
  }

  /** The tasks that are at another time than before. */
  changes() {
    return this.nodes.flatMap((node) => {
      const task = this.now[node.index]!;
      const { start, finish } = node.task.gantt;
      const hasMoved =
        compareTimeslots(start, task.gantt.start) || compareTimeslots(finish, task.gantt.finish);
      return hasMoved ? [task] : [];
    });
  }
}

/** Carries a changed task on to the tasks that links tie to it; gives back all that move, the changed one first. */
export function cascade<T extends PlannedTask>(plan: Plan<T>, changed: T): T[] {
  const mover = applyPlanningMode(changed, plan.workHours);
  const before = plan.tasks.map((task) =>
    task.id === mover.id ? { ...task, isAnytime: mover.isAnytime } : task,
  );
  const moves = new Cascade({ ...plan, tasks: before });
  moves.start(mover);
  return [mover, ...moves.changes().filter((task) => task.id !== mover.id)];
}

const LONG_AGO = { date: '1000-01-01', offset: 0, unit: timeUnitsKeys.days };

/** After a new link: the successors of the task make room for it, as if it had only now come to finish there. */
export function pushSuccessors<T extends PlannedTask>(plan: Plan<T>, task: T): T[] {
  const sooner = { ...task, gantt: { ...task.gantt, finish: LONG_AGO } };
  const moves = new Cascade({ ...plan, tasks: plan.tasks.map((one) => (one.id === task.id ? sooner : one)) });
  moves.start(task);
  return moves.changes().filter((one) => one.id !== task.id);
}
