// @vitest-environment happy-dom
import { act } from 'react';
import { expect, it, vi } from 'vitest';
import { drawInApp, settle } from '@/testing/drawInApp';
import { signedIn, world } from '@/testing/signedIn';
import { getLocalStorageDbData, setLocalStorageDbData } from './displayPreferences';
import { useDisplayOptions } from './useDisplayOptions';

it.each([
  ['nothing is stored', undefined, 'START_DATE', { 7: 'START_DATE' }],
  ['the value is stored', { DATE: { 7: 'START_DATE' } }, 'START_DATE', undefined],
  ['the option was emptied', { DATE: null }, 'DURATION', { 7: 'DURATION' }],
  ['another project has its own', { DATE: { 8: 'END_DATE' }, X: {} }, null, undefined],
  ['another project has its own', { DATE: { 8: 'END_DATE' }, X: {} }, 'x', { 8: 'END_DATE', 7: 'x' }],
])('%s: a change sends the whole option or nothing', (_, stored, value, sent) => {
  const modify = vi.fn(async () => {});
  setLocalStorageDbData(stored as Parameters<typeof setLocalStorageDbData>[0], 'DATE', '7', value, modify);
  const expected = sent ? [['updateLocalStorageData', { localStorageData: { DATE: sent } }]] : [];
  expect(modify.mock.calls).toEqual(expected);
});

it('reads one value, or all of an option', () => {
  const stored = { DATE: { 7: false } };
  expect(getLocalStorageDbData(stored, 'DATE')).toEqual({ 7: false });
  expect([
    getLocalStorageDbData(stored, 'DATE', '7'),
    getLocalStorageDbData(stored, 'DATE', '8'),
    getLocalStorageDbData(stored, 'DATE', 'toString'),
    getLocalStorageDbData(stored, 'NUMBER'),
  ]).toEqual([false, null, null, null]);
});

it('shows a change at once and takes it back when the service refuses it', async () => {
  const { app } = await signedIn(world());
  let shown: ReturnType<typeof useDisplayOptions> | undefined;
  const View = () => {
    shown = useDisplayOptions('7');
    return null;
  };
  await drawInApp(app, <View />);
  expect(shown?.displayOptions).toEqual({
    displayTaskNumber: false,
    displayCompletedTasksWithinTasks: false,
    displayTaskDate: 'START_DATE',
  });

  await act(async () => shown?.onDisplayTaskNumberChange());
  await settle();
  app.answer('me/preferences/', null, 503);
  await act(async () => shown?.onSelectDisplayOption('DURATION'));
  await settle();
  expect(shown?.displayOptions).toMatchObject({ displayTaskNumber: true, displayTaskDate: 'START_DATE' });
});
