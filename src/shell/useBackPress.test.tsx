// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest';
import { draw } from '@/testing/draw';
import { useBackPress } from './useBackPress';

const listeners = vi.hoisted(() => new Set<() => boolean>());
vi.mock('@/platform/backButton', () => ({
  onBackPress: (listener: () => boolean) => {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
}));
const press = () => [...listeners].map((listener) => listener());

it('takes a press for what the view means by it now, and only while it wants to', async () => {
  const done: string[] = [];
  const View = ({ step, isActive }: { step: string; isActive?: boolean }) => {
    useBackPress(() => done.push(step), isActive);
    return null;
  };
  const { redraw } = await draw(<View step="first" />);
  await redraw(<View step="second" />);
  expect([press(), done]).toEqual([[true], ['second']]);
  await redraw(<View step="third" isActive={false} />);
  expect([press(), done]).toEqual([[], ['second']]);
});
