import { execFileSync } from 'node:child_process';
import { expect, test, vi } from 'vitest';

const MORNING = /^Wed Dec 16 2026 10:\S+ GMT\+0100/;

test('it is the same morning in a test, after a time of its own, and in a process that it starts', () => {
  expect(String(new Date())).toMatch(MORNING);
  vi.setSystemTime(0);
  vi.useRealTimers();
  expect(String(new Date(Date.now()))).toMatch(MORNING);
  expect(String(execFileSync(process.execPath, ['--print', 'String(new Date())']))).toMatch(MORNING);
});
