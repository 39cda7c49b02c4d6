import { expect, test } from 'vitest';
import { Readers } from './Readers';
import { Places } from './tracking';

/** "tasks 1" is one task, "tasks" all of them. */
const places = (...given: string[]) => {
  const made = new Places();
  for (const [part, name] of given.map((place) => place.split(' '))) {
    if (name) made.add(part!, name);
    else made.addWhole(part!);
  }
  return made;
};

const many = Array.from({ length: 500 }, (_, index) => `tasks ${index}`);

test.each([
  { read: ['tasks 1', 'labels 1'], written: ['tasks 1', 'labels 1'], calls: 1 },
  { read: ['tasks 1'], written: ['tasks 2', 'labels 1'], calls: 0 },
  { read: ['tasks 1'], written: ['tasks'], calls: 1 },
  { read: ['tasks'], written: ['tasks 2'], calls: 1 },
  { read: many, written: ['tasks 499'], calls: 1 },
  { read: many, written: ['tasks 500'], calls: 0 },
])('a write of $written tells a reader of $read.0 … $calls times', ({ read, written, calls }) => {
  const readers = new Readers();
  let told = 0;
  readers.listen(places(...read), () => told++);
  readers.tell(places(...written));
  expect(told).toBe(calls);
});

test('a reader hears of what it reads by now, and of nothing once it has stopped', () => {
  const readers = new Readers();
  const heard: string[] = [];
  let written = '';
  const write = (...all: string[]) => {
    for (written of all) readers.tell(places(written));
  };
  const { move, stop } = readers.listen(places('tasks 1'), () => heard.push(written));
  const reads = places('tasks 2', 'root id');
  move(reads);
  reads.add('root', 'email');
  write('tasks 1', 'tasks 2', 'root email', 'root firstName');
  stop();
  write('tasks 2', 'root email');
  expect(heard).toEqual(['tasks 2', 'root email']);
});
