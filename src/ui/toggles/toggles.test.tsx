// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import { byRole, draw, press, pressKey } from '@/testing/draw';
import { Touchable } from '../basics/Touchable';
import { Checkbox } from './Checkbox';
import { RadioButton } from './RadioButton';
import { ToggleSwitch } from './ToggleSwitch';

const onRowPress = vi.fn();
const inRow = (control: React.ReactNode) => (
  <Touchable aria-label="Row" onPress={onRowPress}>
    {control}
  </Touchable>
);

test.each([
  ['checkbox', Checkbox],
  ['radio', RadioButton],
] as const)('a %s reports the opposite of what it shows', async (role, Control) => {
  const [onPress, onDisabledPress] = [vi.fn(), vi.fn()];
  onRowPress.mockClear();
  const { redraw } = await draw(inRow(<Control selected name="isPro" label="Pro" onPress={onPress} />));
  const control = () => byRole(role, 'Pro');
  expect(control().getAttribute('aria-checked')).toBe('true');
  await press(control());
  await pressKey(control(), ' ');
  const change = { name: 'isPro', value: false };
  expect(onPress.mock.calls).toEqual([[change], [change]]);

  await redraw(inRow(<Control disabled label="Pro" {...{ onPress, onDisabledPress }} />));
  await press(control());
  expect(onDisabledPress).toHaveBeenCalledOnce();
  expect(onRowPress).not.toHaveBeenCalled();
  await redraw(inRow(<Control disabled label="Pro" onPress={onPress} />));
  await press(control());
  expect(onRowPress).toHaveBeenCalledOnce();
  expect(onPress).toHaveBeenCalledTimes(2);
});

test('a switch leaves its value to its owner', async () => {
  const handleToggle = vi.fn();
  const { redraw } = await draw(
    <ToggleSwitch falsyLabel="Off" truthyLabel="On" handleToggle={handleToggle} />,
  );
  await press(byRole('switch', 'On'));
  expect(byRole('switch', 'On').getAttribute('aria-checked')).toBe('false');
  await redraw(<ToggleSwitch truthyLabel="On" disabled handleToggle={handleToggle} />);
  await press(byRole('switch', 'On'));
  expect(handleToggle).toHaveBeenCalledOnce();
});
