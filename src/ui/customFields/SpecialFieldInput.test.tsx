// @vitest-environment happy-dom
import { act } from 'react';
import { expect, it } from 'vitest';
import type { CustomValue, SpecialField } from '@/data/model';
import { byRole, namesByRole, press, type } from '@/testing/draw';
import { drawInApp } from '@/testing/drawInApp';
import { signedIn, world } from '@/testing/signedIn';
import { SpecialFieldInput } from './SpecialFieldInput';

const choices = ['Red', 'Écru', 'Blue'].map((text) => ({ id: `${text}-id`, text }));

const drawField = async (fieldType: string, entry: Partial<CustomValue>, isDisabled = false) => {
  const { app } = await signedIn(world());
  const sent: unknown[] = [];
  await drawInApp(
    app,
    <SpecialFieldInput
      specialField={{ id: 'f', label: 'Field', fieldType, choices } as SpecialField}
      specialFieldValue={entry as CustomValue}
      isDisabled={isDisabled}
      onSubmitSpecialFieldValue={({ customValues }) => void sent.push(customValues)}
    />,
  );
  return sent;
};

const write = (text: string) => async () => {
  const field = byRole('textbox', 'Field');
  await act(async () => field.focus());
  await type(field, text);
  await act(async () => field.blur());
};
const choose = (option: string) => async () => {
  await press(byRole('combobox', 'Field'));
  await press(byRole('radio', option));
};
const push = (name: string) => () => press(byRole('button', name));

it.each<[string, string, Partial<CustomValue>, () => Promise<unknown>, unknown[]]>([
  ['a text as typed', 'text', { content: 'Old' }, write(' New '), [' New ']],
  ['no text that differs in blanks alone', 'text', { content: 'Old' }, write('Old '), []],
  ['null for an emptied text', 'text', { content: 'Old' }, write(''), [null]],
  ['nothing for the same number', 'numeric', { content: '0' }, write('0.0'), []],
  [
    'false for a tick that goes',
    'boolean',
    { content: true },
    () => press(byRole('checkbox', 'Field')),
    [false],
  ],
  ['the same choice again', 'choices', { text: 'Red-id' }, choose('Red'), ['Red-id']],
  ['null for a cleared choice', 'choices', { content: 'Red-id' }, push('Clear'), [null]],
  ['the whole list', 'multi', { content: ['Red-id'] }, choose('Blue'), [['Red-id', 'Blue-id']]],
  ['null for the last chip', 'multi', { content: ['Red-id'] }, push('Remove Red'), [null]],
  ['null for a cleared day', 'date', { text: '2026-03-02' }, push('Clear'), [null]],
])('submits %s', async (_, fieldType, entry, change, expected) => {
  const sent = await drawField(fieldType, entry);
  await change();
  expect(sent).toEqual(expected);
});

it('offers the choices that are left, by the alphabet', async () => {
  await drawField('multi', { content: ['Blue-id'] });
  await press(byRole('combobox', 'Field'));
  expect(namesByRole('radio')).toEqual(['Écru', 'Red']);
});

it.each<[string, Partial<CustomValue>]>([
  ['multi', { content: ['Red-id'] }],
  ['choices', { text: 'Red-id' }],
  ['date', { text: '2026-03-02' }],
])('lets nothing be taken out of a disabled %s field', async (fieldType, entry) => {
  await drawField(fieldType, entry, true);
  await press(byRole('combobox', 'Field'));
  expect([...namesByRole('button'), ...namesByRole('radio')]).toEqual([]);
});

it('draws nothing for a type that it does not know', async () => {
  await drawField('formula', {});
  expect(document.body.textContent).toBe('');
});
