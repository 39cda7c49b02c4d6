// @vitest-environment happy-dom
import { act } from 'react';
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

it.each([
  ['slides', { clientX: 60, clientY: 5 }, 1],
  ['scrolls the page', { clientX: 5, clientY: 60 }, 0],
])('after a touch that %s, to %o, it reports %i times and shows the owner’s value', async (_, end, times) => {
  const onRelease = vi.fn();
  await draw(<Slider label="Progress" value={40} max={100} step={5} onRelease={onRelease} />);
  const slider = byRole('slider', 'Progress');
  for (const [type, place] of Object.entries({ mousedown: {}, mousemove: end, mouseup: end })) {
    const event = new MouseEvent(type, { bubbles: true, buttons: 1, ...place });
    const page = { pageX: { value: event.clientX }, pageY: { value: event.clientY } };
    await act(async () => slider.dispatchEvent(Object.defineProperties(event, page)));
  }
  expect(onRelease).toHaveBeenCalledTimes(times);
  expect(slider.getAttribute('aria-valuenow')).toBe('40');
});
