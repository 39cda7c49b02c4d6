// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest';
import { createManager, drawWith } from '@/data/manager/manager.fixtures';
import { byRole, namesByRole, press } from '@/testing/draw';
import { LanguageSelect } from './LanguageSelect';

const drawSelect = (selectedLanguage?: string, abbrLanguage = false) => {
  const handleLanguageChange = vi.fn();
  const props = { selectedLanguage, abbrLanguage, handleLanguageChange, isConnected: true };
  return drawWith(createManager(), <LanguageSelect {...props} />).then(() => handleLanguageChange);
};
const field = () => byRole('combobox', 'Language');

it.each([
  ['fr-BE', 'Français (Belgique)'],
  ['fr', 'Français (France)'],
  ['fr-CH', 'Français (France)'],
  ['de-DE', 'English (USA)'],
  [undefined, 'English (USA)'],
])('shows %s as %s', async (language, shown) => {
  await drawSelect(language);
  expect(field().textContent).toContain(shown);
});

it('offers the languages by their codes where there is little room', async () => {
  const handleLanguageChange = await drawSelect('en', true);
  await press(field());
  expect(namesByRole('radio')).toEqual(['fr-FR', 'fr-BE', 'fr-CA', 'en-US', 'en-GB', 'en-CA']);
  await press(byRole('radio', 'en-US'));
  expect(handleLanguageChange).toHaveBeenCalledWith('en-US');
});
