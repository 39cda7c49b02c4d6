// @vitest-environment happy-dom
import { act } from 'react';
import { expect, it, vi } from 'vitest';
import { allByRole, byRole, namesByRole, press, pressKey } from '@/testing/draw';
import { drawInApp } from '@/testing/drawInApp';
import { signedIn, world } from '@/testing/signedIn';
import { toHexa, toHsv } from './hsv';
import { ProjectColorPalette } from './ProjectColorPalette';

const LONG_PRESS = 500;

const hold = (element: HTMLElement) =>
  act(async () => {
    vi.useFakeTimers();
    element.dispatchEvent(new MouseEvent('mousedown', { bubbles: true, button: 0, buttons: 1 }));
    await vi.advanceTimersByTimeAsync(LONG_PRESS);
    vi.useRealTimers();
    element.dispatchEvent(new MouseEvent('mouseup', { bubbles: true, button: 0 }));
  });

it.each(['#E5CD87', '#FF4BD0', '#002348', '#00E38F', '#0056FF', '#000000', '#FFFFFF', '#808080'])(
  'mixes %s from its parts',
  (color) => expect(toHexa(toHsv(color))).toBe(color),
);

it('offers the presets and the user’s own colours, of which only the latter change', async () => {
  const { app } = await signedIn(world());
  const { preferences } = app.store.root.getEntity();
  app.store.root.setEntity({ preferences: { ...preferences!, projectColors: ['FF0000', 'FFCA00'] } });
  const handlers = {
    handleColorPress: vi.fn(),
    handleProjectColorEdit: vi.fn(),
    handleProjectColorDelete: vi.fn(),
  };
  await drawInApp(app, <ProjectColorPalette selectedColor="#0056ff" {...handlers} />);

  const colors = allByRole('radio');
  expect(colors).toHaveLength(11);
  const selected = colors.filter(({ element }) => element.getAttribute('aria-checked') === 'true');
  expect(selected.map(({ name }) => name)).toEqual(['King']);
  await press(byRole('radio', 'Beach'));
  expect(handlers.handleColorPress.mock.calls).toEqual([['#E5CD87']]);

  await hold(byRole('radio', 'Beach'));
  expect(namesByRole('button')).toEqual(['Cancel']);
  await press(byRole('button', 'Cancel'));

  await hold(byRole('radio', '#FF0000'));
  await press(byRole('button', 'Delete'));
  expect(handlers.handleProjectColorDelete.mock.calls).toEqual([['#FF0000']]);

  const edit = async (end: 'Confirm' | 'Cancel') => {
    await hold(byRole('radio', '#FF0000'));
    await press(byRole('button', 'Edit'));
    await pressKey(byRole('slider', 'Brightness'), 'ArrowLeft');
    await press(byRole('button', end));
    expect(allByRole('dialog')).toEqual([]);
  };
  await edit('Cancel');
  expect(handlers.handleProjectColorEdit).not.toHaveBeenCalled();
  await edit('Confirm');
  // The cancelled mixture was kept.
  expect(handlers.handleProjectColorEdit.mock.calls).toEqual([['#FF0000', '#F50000']]);
  expect(handlers.handleColorPress).toHaveBeenCalledOnce();
});
