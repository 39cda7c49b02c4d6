// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import { byRole, draw, press } from '@/testing/draw';
import { IconButton } from './IconButton';
import { ThemedButton } from './ThemedButton';

test('a button is pressed only while it is enabled', async () => {
  const onPress = vi.fn();
  const { redraw } = await draw(<ThemedButton title="Save" withThrobber onPress={onPress} />);
  await press(byRole('button', 'Save'));
  expect(onPress).toHaveBeenCalledTimes(1);
  await redraw(<ThemedButton title="Save" disabled onPress={onPress} />);
  await press(byRole('button', 'Save'));
  expect(onPress).toHaveBeenCalledTimes(1);
});

test('a button that shows only a glyph has a name', async () => {
  await draw(
    <>
      <IconButton iconDef="check" />
      <IconButton iconDef="add" label="Task" />
    </>,
  );
  byRole('button', 'Confirm');
  byRole('button', 'Task');
});
