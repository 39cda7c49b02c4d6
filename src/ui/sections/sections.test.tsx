// @vitest-environment happy-dom
import { Linking, Text } from 'react-native';
import { expect, test, vi } from 'vitest';
import { allByRole, byRole, draw, namesByRole, press, pressKey } from '@/testing/draw';
import { CollapsibleSection } from './CollapsibleSection';
import { LinkifiedText } from './LinkifiedText';

test('a section says whether it is open, and leaves the change to its owner', async () => {
  const onPress = vi.fn();
  const section = (isOpen: boolean) => (
    <CollapsibleSection
      title="Members"
      count={0}
      isOpen={isOpen}
      onPress={onPress}
      content={<Text>Ann</Text>}
    />
  );
  const { redraw } = await draw(section(false));
  const header = byRole('button', 'Members (0)');
  expect(header.getAttribute('aria-expanded')).toBe('false');
  expect(document.body.textContent).not.toContain('Ann');
  await press(header);
  expect(onPress).toHaveBeenCalledOnce();
  await redraw(section(true));
  expect(header.getAttribute('aria-expanded')).toBe('true');
  expect(document.body.textContent).toContain('Ann');
});

test('web addresses in a text open, the rest stays text', async () => {
  const openURL = vi.spyOn(Linking, 'openURL').mockResolvedValue(undefined);
  await draw(<LinkifiedText>{'www.a.fr/b?c=d, HTTP://no.fr or\nhttps://e.fr.'}</LinkifiedText>);
  expect(namesByRole('link')).toEqual(['www.a.fr/b?c=d,', 'https://e.fr.']);
  const [first, last] = allByRole('link');
  await press(first!.element);
  await pressKey(last!.element, 'Enter');
  expect(openURL.mock.calls).toEqual([['http://www.a.fr/b?c=d,'], ['https://e.fr.']]);
});
