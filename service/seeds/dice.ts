/** Chance that falls the same way at every start. */
export const dice = (seed: number) => {
  let state = seed;
  const roll = () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
  const between = (least: number, most: number) => least + Math.floor(roll() * (most - least + 1));
  const shuffled = <Item>(list: readonly Item[]): Item[] => {
    const items = [...list];
    for (let last = items.length - 1; last > 0; last--) {
      const other = between(0, last);
      [items[last], items[other]] = [items[other]!, items[last]!];
    }
    return items;
  };
  return {
    between,
    shuffled,
    isLucky: (share: number) => roll() < share,
    pick: <Item>(list: readonly Item[]): Item => list[between(0, list.length - 1)]!,
    some: <Item>(list: readonly Item[], count: number): Item[] => shuffled(list).slice(0, count),
  };
};

export type Dice = ReturnType<typeof dice>;
