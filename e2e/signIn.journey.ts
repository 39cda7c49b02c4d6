import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { otpCode } from '../service/otp';
import { openClient } from './client';
import { settings, signIn } from './signIn';

const home = { name: 'Projects' };

const logOut = async (page: Page) => {
  await page.getByRole('button', { name: /^Menu(,|$)/ }).click();
  await page.getByRole('link', { name: 'Emma Hart' }).click();
  await page.getByRole('button', { name: 'Log out' }).click();
};

it('signs in at the second try, stays signed in after a reload, and signs out', async () => {
  const { page } = await openClient({ settings });
  await signIn(page, 'emma.hart@tidewell.example', 'forgotten');
  await page.getByText('Wrong e-mail address or password.').waitFor();
  await signIn(page, 'emma.hart@tidewell.example');
  await page.getByRole('heading', home).waitFor();
  await page.reload();
  await page.getByRole('heading', home).waitFor();

  await logOut(page);
  const email = page.getByRole('textbox', { name: 'Email address' });
  await email.waitFor();
  await page.reload();
  await email.waitFor();
  await expect.poll(() => email.inputValue()).toBe('emma.hart@tidewell.example');
});

it('asks for the code of a second factor', async () => {
  const { page } = await openClient({ settings });
  const confirm = async (code: string) => {
    await page.getByRole('textbox', { name: 'Code' }).fill(code);
    await page.getByRole('button', { name: 'Confirm' }).click();
  };
  await signIn(page, 'priya.nair@tidewell.example');
  await confirm('wrong!');
  await page.getByText('The code you entered is invalid').waitFor();
  await page.getByRole('button', { name: 'Log in' }).click();
  await confirm(otpCode(settings.otpSecret, new Date()));
  await page.getByRole('heading', home).waitFor();
});

it('speaks French to those who choose it, and to those who have chosen it before', async () => {
  const { page } = await openClient({ settings });
  await page.getByRole('combobox', { name: 'Language' }).click();
  await page.getByRole('radio', { name: 'fr-FR' }).click();
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  await page.getByRole('textbox', { name: 'Adresse email' }).fill('emma.hart@tidewell.example');
  const password = page.getByRole('textbox', { name: 'Mot de passe' });
  await password.fill('oublié');
  await password.press('Enter');
  await page.getByText('Adresse e-mail ou mot de passe incorrect.').waitFor();
  await password.fill(settings.password);
  await password.press('Enter');
  await page.getByRole('heading', home).waitFor();

  await logOut(page);
  await signIn(page, 'luc.moreau@tidewell.example');
  await page.getByRole('heading', { name: 'Projets' }).waitFor();
});
