interface Indexed {
  index: number;
}

/** What waits for a look. The first one in the order always comes first, also when it is added late. */
class Waiting<Item extends Indexed> {
  private readonly order: readonly Item[];
  private readonly turns: number[] = [];
  private readonly isWaiting: boolean[] = [];
  private next = 0;

  constructor(order: readonly Item[]) {
    this.order = order;
    order.forEach(({ index }, turn) => {
      this.turns[index] = turn;
    });
  }

  add({ index }: Item) {
    const turn = this.turns[index]!;
    this.isWaiting[turn] = true;
    this.next = Math.min(this.next, turn);
  }

  /** Takes all of them, also those that are added meanwhile. Tells whether there were any. */
  takeAll(look: (item: Item) => void) {
    const hasAny = this.next < this.isWaiting.length;
    while (this.next < this.isWaiting.length) {
      const turn = this.next++;
      if (!this.isWaiting[turn]) continue;
      this.isWaiting[turn] = false;
      look(this.order[turn]!);
    }
    return hasAny;
  }
}

/** Goes along the links and back, each way to the end, as long as something waits for a look. */
export class Sweep<Item extends Indexed> {
  readonly forward: Waiting<Item>;
  readonly backward: Waiting<Item>;

  constructor(forward: readonly Item[], backward: readonly Item[] = [...forward].reverse()) {
    this.forward = new Waiting(forward);
    this.backward = new Waiting(backward);
  }

  run(lookForward: (item: Item) => void, lookBackward: (item: Item) => void) {
    let isDone = false;
    while (!isDone) {
      const wentForward = this.forward.takeAll(lookForward);
      const wentBackward = this.backward.takeAll(lookBackward);
      isDone = !wentForward && !wentBackward;
    }
  }
}
