// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest';
import { byRole, draw, pressKey } from '@/testing/draw';
import { Slider } from './Slider';

it.each([
  [{ value: 40 }, 'ArrowRight', [[45]]],
  [{ value: 42 }, 'ArrowLeft', [[35]]],
  [{ value: 100 }, 'ArrowRight', []],
  [{ value: 42 }, 'Tab', []],
  [{ value: 40, disabled: true }, 'ArrowRight', []],
])('at %o, %s reports %j, and the value stays its owner’s', async (props, key, expected) => {
  const onRelease = vi.fn();
  await draw(<Slider label="Progress" max={100} step={5} onRelease={onRelease} {...props} />);
  await pressKey(byRole('slider', 'Progress'), key);
  expect(onRelease.mock.calls).toEqual(expected);
  expect(byRole('slider', 'Progress').getAttribute('aria-valuenow')).toBe(`${props.value}`);
});
