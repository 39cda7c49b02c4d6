import type { Node } from './graph';
import type { PlannedTask } from './plan';

/** Places that wait for a look. The first one always comes first, also when it is added late. */
class Waiting {
  private readonly places: boolean[] = [];
  private next = 0;

  add(place: number) {
    this.places[place] = true;
    this.next = Math.min(this.next, place);
  }

  /** Takes all of them, also those that are added meanwhile. Tells whether there were any. */
  takeAll(look: (place: number) => void) {
    const hasAny = this.next < this.places.length;
    while (this.next < this.places.length) {
      const place = this.next++;
      if (!this.places[place]) continue;
      this.places[place] = false;
      look(place);
    }
    return hasAny;
  }
}

/** Goes through tasks in the order of their links and back, each way to the end, as long as some wait for a look. */
export class Sweep<T extends PlannedTask> {
  private readonly nodes: readonly Node<T>[];
  private readonly forward = new Waiting();
  private readonly backward = new Waiting();

  constructor(nodes: readonly Node<T>[]) {
    this.nodes = nodes;
  }

  addForward({ index }: Node<T>) {
    this.forward.add(index);
  }

  addBackward({ index }: Node<T>) {
    this.backward.add(this.nodes.length - 1 - index);
  }

  run(lookForward: (node: Node<T>) => void, lookBackward: (node: Node<T>) => void) {
    const last = this.nodes.length - 1;
    let isDone = false;
    while (!isDone) {
      const wentForward = this.forward.takeAll((place) => lookForward(this.nodes[place]!));
      const wentBackward = this.backward.takeAll((place) => lookBackward(this.nodes[last - place]!));
      isDone = !wentForward && !wentBackward;
    }
  }
}
