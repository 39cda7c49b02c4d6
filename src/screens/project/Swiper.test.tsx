// @vitest-environment happy-dom
import '@/testing/phoneWindow';

import { act, createRef } from 'react';
import { Text } from 'react-native';
import { beforeEach, expect, it, vi } from 'vitest';
import { byRole, draw, namesByRole, press } from '@/testing/draw';
import { Swiper, type SwiperHandle } from './Swiper';

const rest = () => act(() => vi.advanceTimersByTimeAsync(400));
beforeEach(() => {
  vi.useFakeTimers();
  return () => vi.useRealTimers();
});

/** The page of a test never moves: here it does what a browser does. */
const scrollTo = (element: Element, left: number) => {
  element.scrollLeft = left;
  element.dispatchEvent(new Event('scroll'));
};
beforeEach(() => {
  const scroll = vi.spyOn(Element.prototype, 'scroll');
  scroll.mockImplementation(function (this: Element, options) {
    scrollTo(this, (options as ScrollToOptions).left!);
  });
  return () => scroll.mockRestore();
});

const drawPages = async (data: string[], initialIndex?: number) => {
  const onIndexChanged = vi.fn();
  const ref = createRef<SwiperHandle>();
  const pages = (data: string[]) => (
    <Swiper
      ref={ref}
      data={data}
      initialIndex={initialIndex}
      onIndexChanged={onIndexChanged}
      renderItem={({ item, isShown }) => <Text role="heading">{isShown ? item.toUpperCase() : item}</Text>}
    />
  );
  const { redraw } = await draw(pages(data));
  await rest();
  onIndexChanged.mockClear();
  return { onIndexChanged, ref, setPages: (data: string[]) => redraw(pages(data)) };
};
const drawn = () => [...document.querySelectorAll('h1')].map(({ textContent }) => textContent).join('');
const dots = () => namesByRole('img')[0];

it('leads to the first and the last page, and draws only those nearby', async () => {
  const { onIndexChanged } = await drawPages(['a', 'b', 'c', 'd', 'e'], 1);
  expect([drawn(), dots()]).toEqual(['aBc', '2/5']);
  await press(byRole('button', 'Last page'));
  await rest();
  expect([drawn(), dots(), onIndexChanged.mock.calls]).toEqual(['dE', '5/5', [[4]]]);
  await press(byRole('button', 'Last page'));
  await press(byRole('button', 'First page'));
  await rest();
  expect([drawn(), onIndexChanged.mock.calls]).toEqual(['Ab', [[4], [0]]]);
});

it('shows a page that was asked for before it was there', async () => {
  const { onIndexChanged, ref, setPages } = await drawPages(['a', 'b'], 1);
  act(() => ref.current?.scrollBy(2));
  expect(dots()).toBe('2/2');
  await setPages(['a', 'b', 'new']);
  await rest();
  expect([drawn(), dots(), onIndexChanged.mock.lastCall]).toEqual(['bNEW', '3/3', [2]]);
});

it('reports the page that takes the place of one that has gone', async () => {
  const { onIndexChanged, setPages } = await drawPages(['a', 'b', 'c'], 2);
  await setPages(['a', 'b']);
  await rest();
  expect([drawn(), onIndexChanged.mock.lastCall]).toEqual(['aB', [1]]);
  await setPages(['b']);
  await rest();
  expect([drawn(), dots(), onIndexChanged.mock.lastCall]).toEqual(['B', '1/1', [0]]);
  const zones = ['First page', 'Last page'].map((name) => byRole('button', name));
  expect(zones.map((zone) => zone.getAttribute('aria-disabled'))).toEqual(['true', 'true']);
});

it('stays on a page that moves among the others', async () => {
  const { onIndexChanged, setPages } = await drawPages(['a', 'b', 'c', 'd'], 3);
  await setPages(['d', 'a', 'b', 'c']);
  expect([drawn(), dots()]).toEqual(['Da', '1/4']);
  await rest();
  expect([drawn(), onIndexChanged.mock.lastCall]).toEqual(['Da', [0]]);
});
