// @vitest-environment happy-dom
import { act, useState } from 'react';
import { expect, it } from 'vitest';
import { allByRole, byRole, press, pressKey, type } from '@/testing/draw';
import { drawInApp, settle } from '@/testing/drawInApp';
import { aUser, signedIn, world } from '@/testing/signedIn';
import { ThemedButton } from '../buttons/ThemedButton';
import { SendRewardModal } from './SendRewardModal';

const tom = aUser();

const Owner = () => {
  const [isVisible, setIsVisible] = useState(false);
  return (
    <>
      <ThemedButton title="Thank" onPress={() => setIsVisible(true)} />
      <SendRewardModal isVisible={isVisible} setIsVisible={setIsVisible} userId={tom.id} />
    </>
  );
};

const last = (name: string) => allByRole('button').findLast((button) => button.name === name)!.element;
const first = (name: string) => allByRole('button').find((button) => button.name === name)!.element;

it.each([
  ['the back button keeps', () => pressKey(document.body, 'Escape'), 'Well done'],
  ['the cross drops', () => press(first('Close')), ''],
])('%s the message, and two presses send one reward', async (_, close, message) => {
  const { app, service } = await signedIn(world({ users: [tom] }));
  await drawInApp(app, <Owner />);
  await press(byRole('button', 'Thank'));
  await press(byRole('button', 'Add a message'));
  await type(byRole('textbox', 'Add a message'), 'Well done');
  await press(last('Confirm'));
  await close();
  await press(byRole('button', 'Thank'));

  const confirm = first('Confirm');
  act(() => confirm.click());
  act(() => confirm.click());
  await settle();
  expect(service.state.users.get(tom.id)!.buzzes).toMatchObject([{ description: message }]);
});
