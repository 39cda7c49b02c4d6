// @vitest-environment happy-dom
import '@/testing/phoneWindow';
import { expect, it, onTestFinished, vi } from 'vitest';
import { changeLanguage } from '@/i18n';
import { allByRole, byRole, draw, namesByRole, press } from '@/testing/draw';
import { DatePicker } from './DatePicker';
import { getDayMark, type Marks } from './dayMarks';
import { HourPicker } from './HourPicker';
import { hourLabel } from './hourLabel';
import { getWeeks } from './monthWeeks';

const march = (day: number) => new Date(2024, 2, day);
const chosen = () =>
  allByRole('radio').flatMap(({ name, element }) =>
    element.getAttribute('aria-checked') === 'true' ? [name] : [],
  );
const speak = (language: string) => {
  onTestFinished(() => changeLanguage('en-US'));
  return changeLanguage(language);
};

it.each([
  ['a period', { startDate: march(5), endDate: march(8) }, ' [--] '],
  ['one day', { startDate: march(6), endDate: new Date(2024, 2, 6, 18) }, '  o   '],
  ['a start after the end', { startDate: march(8), endDate: march(5) }, ' ]  [ '],
  ['a missing bound', { startDate: march(5) }, '      '],
  [
    'a period that is not to be marked',
    { markedPeriod: false, startDate: march(5), endDate: march(8) },
    '      ',
  ],
] satisfies [string, Marks, string][])('draws the bar of %s', (_, marks, expected) => {
  const signs = [4, 5, 6, 7, 8, 9].map((day) => {
    const { bar } = getDayMark(`2024-03-0${day}`, { markedPeriod: true, ...marks });
    return bar ? '-[]o'[Number(bar.startingDay) + 2 * Number(bar.endingDay)] : ' ';
  });
  expect(signs.join('')).toBe(expected);
});

it.each([
  ['a Saturday', {}, { isGreyed: false, isPickable: true }],
  ['a highlighted Saturday', { highlighteWeekend: true }, { isGreyed: true, isPickable: true }],
  ['the only day within the limits', { minDate: '2024-03-09', maxDate: '2024-03-09' }, { isPickable: true }],
  ['a day too early', { minDate: '2024-03-10' }, { isGreyed: true, isPickable: false }],
  ['a day too late', { maxDate: '2024-03-08' }, { isGreyed: true, isPickable: false }],
  ['the chosen day', { date: new Date(2024, 2, 9, 23) }, { isSelected: true, isPickable: false }],
] satisfies [string, Marks, object][])('marks %s', (_, marks, expected) => {
  expect(getDayMark('2024-03-09', marks)).toMatchObject(expected);
});

it.each([
  [0, '.....1 2', '31'],
  [1, '....1 2 3', ''],
])('lays out a month whose weeks start on day %i', (firstWeekday, first, last) => {
  const weeks = getWeeks(march(1), firstWeekday).map((week) =>
    week.map((day) => (day ? `${day.day} ` : '.')).join(''),
  );
  expect([weeks[0]!.trim(), weeks[5]!.replace(/[. ]+$/, '')]).toEqual([first, last]);
});

it('reports the start of the picked day, and shows only what its owner takes over', async () => {
  const onDateChange = vi.fn();
  await draw(<DatePicker date={march(7)} onDateChange={onDateChange} />);
  expect(byRole('combobox', 'Date').textContent).toBe('3/7/2024');
  await press(byRole('combobox', 'Date'));
  await press(byRole('button', 'Next month'));
  await press(byRole('radio', 'Tuesday, April 2, 2024'));
  expect(onDateChange.mock.calls).toEqual([[new Date(2024, 3, 2)]]);
  expect(allByRole('dialog')).toEqual([]);

  await press(byRole('combobox', 'Date'));
  expect(chosen()).toEqual(['Thursday, March 7, 2024']);
  await press(byRole('button', 'Cancel'));
  expect(onDateChange).toHaveBeenCalledOnce();
});

it('opens an empty date on the month of the related one, from Monday on in French', async () => {
  await speak('fr-FR');
  await draw(<DatePicker secondaryDate={march(7)} clearable onClear={() => {}} />);
  expect(namesByRole('button')).toEqual([]);
  await press(byRole('combobox', 'Date'));
  expect(namesByRole('heading')).toEqual(['Mars 2024']);
  expect(byRole('dialog', 'Date').textContent).toContain('LunMarMerJeuVenSamDim');
});

it.each([
  ['en-US', ['12:00 AM', '2:30 AM', '11:45 PM', '12:00 AM']],
  ['fr-FR', ['00:00', '02:30', '23:45', '24:00']],
])('writes hours in %s', async (language, expected) => {
  await speak(language);
  expect([0, 10, 95, 96].map(hourLabel)).toEqual(expected);
});

it.each([
  [{}, '12:00 PM', 48],
  [{ isEndHour: true }, '12:15 PM', 48],
  [{ offset: 36 }, '9:00 AM', 36],
  [{ offset: 96 }, '12:00 PM', 48],
])('opens the hours of %o at %s, and draws only those in view', async (props, first, index) => {
  await draw(<HourPicker {...props} />);
  await press(byRole('combobox', 'Hour'));
  const row = byRole('radio', first).parentElement!;
  expect(row.closest('[tabindex]')!.scrollTop).toBe(index * Number.parseFloat(row.style.height));
  expect(row.closest('[tabindex]')!.scrollTop).toBe(Number.parseFloat(row.style.top));
  expect(allByRole('radio').length).toBeLessThan(20);
});

it('takes midnight for an hour, and passes over those that are disabled', async () => {
  const handlers = { onHourChange: vi.fn(), onClear: vi.fn() };
  const picker = (disabled: boolean) => (
    <HourPicker
      offset={0}
      clearable
      disabled={disabled}
      optionIsDisabled={({ offset }) => offset === 1}
      {...handlers}
    />
  );
  const { redraw } = await draw(picker(false));
  await press(byRole('button', 'Clear'));
  expect(handlers.onClear.mock.calls).toEqual([[]]);
  await press(byRole('combobox', 'Hour'));
  expect(chosen()).toEqual(['12:00 AM']);
  await press(byRole('radio', '12:15 AM'));
  await press(byRole('radio', '12:30 AM'));
  expect(handlers.onHourChange.mock.calls).toEqual([[2]]);

  await redraw(picker(true));
  await press(byRole('combobox', 'Hour'));
  expect([...allByRole('dialog'), ...allByRole('button')]).toEqual([]);
});
