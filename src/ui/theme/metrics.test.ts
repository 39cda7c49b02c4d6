import { expect, test } from 'vitest';
import { createFontSizes } from './fonts';
import { createLayoutSizes } from './layoutSizes';
import { createScaling } from './scaling';

const reference = createScaling({ width: 350, height: 680 });
const phone = createScaling({ width: 360, height: 640 });
const tablet = createScaling({ width: 768, height: 1024 });

test('sizes grow with the window and are rounded up at every step', () => {
  const { scale, verticalScale, moderateScale } = phone;
  expect([scale(1), verticalScale(55)]).toEqual([2, 52]);
  expect([0, 1, 2, 4, 100].map((size) => moderateScale(size))).toEqual([0, 2, 3, 5, 102]);
  const { XS, LXXL, XXXXXXL } = createFontSizes(createScaling({ width: 411, height: 800 }));
  expect([XS, LXXL, XXXXXXL]).toEqual([5, 14, 46]);
});

test('a window shorter than 1.6 times its width is a tablet', () => {
  expect([tablet, phone, createScaling({ width: 400, height: 640 })].map((s) => s.isTablet)).toEqual([
    true,
    false,
    false,
  ]);
});

test.each([
  ['reference on iOS', createLayoutSizes(reference, true), [55, 95, 225, 300, 320]],
  ['reference elsewhere', createLayoutSizes(reference, false), [55, 60, 225, 300, 320]],
  ['phone', createLayoutSizes(phone, false), [52, 61, 232, 309, 320]],
  ['tablet', createLayoutSizes(tablet, false), [83, 96, 374, 659, 320]],
])('layout sizes: %s', (_, sizes, expected) => {
  const { TEXT_INPUT_HEIGHT, HEADER_HEIGHT, CUSTOM_SELECT_WIDTH, SLIDER_WIDTH, TASK_WIDTH } = sizes;
  expect([TEXT_INPUT_HEIGHT, HEADER_HEIGHT, CUSTOM_SELECT_WIDTH, SLIDER_WIDTH, TASK_WIDTH]).toEqual(expected);
});
