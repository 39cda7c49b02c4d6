import { expect, it } from 'vitest';
import { otpCode } from '../service/otp';
import { type Client, openClient } from './client';
import { settings, signIn } from './signIn';

const logOut = async ({ press, link }: Client) => {
  await press(/^Menu(,|$)/);
  await link('Emma Hart').click();
  await press('Log out');
};

it('signs in at the second try, stays signed in after a reload, and signs out', async () => {
  const client = await openClient({ settings });
  const { page, field, heading } = client;
  await signIn(page, 'emma.hart@tidewell.example', 'forgotten');
  await page.getByText('Wrong e-mail address or password.').waitFor();
  await signIn(page, 'emma.hart@tidewell.example');
  await heading('Projects').waitFor();
  await page.reload();
  await heading('Projects').waitFor();

  await logOut(client);
  const email = field('Email address');
  await email.waitFor();
  await page.reload();
  await email.waitFor();
  await expect.poll(() => email.inputValue()).toBe('emma.hart@tidewell.example');
});

it('asks for the code of a second factor', async () => {
  const { page, press, field, heading } = await openClient({ settings });
  const confirm = async (code: string) => {
    await field('Code').fill(code);
    await press('Confirm');
  };
  await signIn(page, 'priya.nair@tidewell.example');
  await confirm('wrong!');
  await page.getByText('The code you entered is invalid').waitFor();
  await press('Log in');
  await confirm(otpCode(settings.otpSecret, new Date()));
  await heading('Projects').waitFor();
});

it('speaks French to those who choose it, and to those who have chosen it before', async () => {
  const client = await openClient({ settings });
  const { page, field, heading } = client;
  await client.choose(client.picker('Language'), 'fr-FR');
  await field('Adresse email').fill('emma.hart@tidewell.example');
  const password = field('Mot de passe');
  await password.fill('oublié');
  await password.press('Enter');
  await page.getByText('Adresse e-mail ou mot de passe incorrect.').waitFor();
  await password.fill(settings.password);
  await password.press('Enter');
  await heading('Projects').waitFor();

  await logOut(client);
  await signIn(page, 'luc.moreau@tidewell.example');
  await heading('Projets').waitFor();
});
