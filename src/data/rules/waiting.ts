/** Places in an order that wait for a look. The first one always comes first, also when it is added late. */
export class Waiting {
  private readonly places: boolean[] = [];
  private next = 0;

  add(place: number) {
    this.places[place] = true;
    this.next = Math.min(this.next, place);
  }

  take() {
    while (this.next < this.places.length) {
      const place = this.next++;
      if (!this.places[place]) continue;
      this.places[place] = false;
      return place;
    }
    return null;
  }
}
