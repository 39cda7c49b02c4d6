// @vitest-environment happy-dom
import '@/testing/phoneWindow';
import { expect, it } from 'vitest';
import { byRole, draw, namesByRole } from '@/testing/draw';
import { Text } from '../basics/Text';
import { RowList } from './RowList';

const days = (from: number, to: number) => (
  <RowList
    rows={Array.from({ length: to - from }, (_, index) => ({ key: `${from + index}`, height: 100 }))}
    opensOn="0"
    renderRow={({ key }) => <Text role="heading">{key}</Text>}
  />
);

it('opens in the middle, and keeps the very same rows on the screen while it grows at both ends', async () => {
  const { redraw } = await draw(days(-50, 50));
  const [drawn, today] = [namesByRole('heading'), byRole('heading', '0')];
  const list = today.closest('[tabindex]')!;
  expect(drawn.length).toBeLessThan(20);
  expect(list.scrollTop).toBe(5000);

  await redraw(days(-400, 400));
  expect(namesByRole('heading')).toEqual(drawn);
  expect(byRole('heading', '0')).toBe(today);
  expect(list.scrollTop).toBe(40_000);
});

it.each([
  [true, 0],
  [false, 100],
])('stays at the very top for whoever waits there for news: %s', async (showsNews, place) => {
  const list = (...keys: string[]) => (
    <RowList
      rows={keys.map((key) => ({ key, height: 100 }))}
      showsNews={showsNews}
      renderRow={({ key }) => <Text role="heading">{key}</Text>}
    />
  );
  const { redraw } = await draw(list('Monday'));
  await redraw(list('Tuesday', 'Monday'));
  expect(byRole('heading', 'Monday').closest('[tabindex]')!.scrollTop).toBe(place);
});
