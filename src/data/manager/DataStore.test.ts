import { describe, expect, it } from 'vitest';
import { DataStore } from './DataStore';

const createStore = () =>
  new DataStore({
    collectionsDefs: [
      {
        key: 'people',
        idKey: 'code',
        entitySetter: ({ card, ...person }) => ({
          ...person,
          ...(card && { cardId: card.id }),
          label: `<${person.name}>`,
        }),
      },
    ],
  });

describe('a collection', () => {
  it('merges given fields into what it holds and normalises the whole', () => {
    const people = createStore().collections.get('people');
    people.setEntity({ code: 1, name: 'Ana', age: 30, card: { id: 'c1' } });
    const before = people.getEntity(1);
    people.setEntity({ code: 1, name: 'Bo', age: undefined, city: null });
    expect(people.getEntity('1')).toEqual({
      code: 1,
      name: 'Bo',
      age: undefined,
      city: null,
      cardId: 'c1',
      label: '<Bo>',
    });
    expect(before).toEqual({ code: 1, name: 'Ana', age: 30, cardId: 'c1', label: '<Ana>' });
  });

  it('keeps the record where nothing is new', () => {
    const people = createStore().collections.get('people');
    people.setEntity({ code: 1, name: 'Ana', tags: ['a'] });
    const before = people.getEntity(1);
    people.setEntity({ code: 1, tags: ['a'], name: 'Ana' });
    expect(people.getEntity(1)).toBe(before);
  });

  it('neither keeps nor fills in the record that it is given', () => {
    const { collections } = new DataStore({
      collectionsDefs: [{ key: 'people', idKey: 'code', blank: { age: 0 } }],
    });
    const given = [{ code: 1 }, { code: 2, age: 30 }];
    collections.get('people').setEntities(given);
    given[1]!.age = 31;
    expect(given[0]).toEqual({ code: 1 });
    expect(collections.get('people').getAllEntities()).toEqual([
      { code: 1, age: 0 },
      { code: 2, age: 30 },
    ]);
  });

  it('lists its entities as they came, and those asked for in that order', () => {
    const people = createStore().collections.get('people');
    people.setEntities([{ code: '12' }, { code: '5' }, { name: 'Nobody' }, { code: '12', name: 'Ana' }]);
    expect(people.getAllEntities().map(({ code }) => code)).toEqual(['12', '5']);
    expect(people.getEntities(['5', '7', '12']).map(({ code }) => code)).toEqual(['5', '12']);
    expect(people.getEntities(undefined)).toEqual([]);
    expect(people.includes(undefined)).toBe(false);
  });

  it('holds each id of a list once', () => {
    const { collections, root } = createStore();
    const people = collections.get('people');
    people.setEntity({ code: 1 });
    people.updateEntityArray(1, 'ids', ['a', 'b', 'a']);
    people.updateEntityArray(1, 'ids', ['b', 'c']);
    people.removeEntityArray(1, 'ids', ['a', 'x']);
    expect(people.getEntity(1)?.ids).toEqual(['b', 'c']);
    root.updateEntityArray('ids', ['a']);
    root.updateEntityArray('ids', ['a', 'b']);
    expect(root.getEntity()).toEqual({ ids: ['a', 'b'] });
  });
});
