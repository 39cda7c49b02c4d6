import type { Page } from 'playwright-core';

export const settings = { password: 'Journey-only-1!', otpSecret: 'JOURNEYONLYXXXXX' };

/** On a phone that speaks English. */
export const signIn = async (page: Page, email: string, password = settings.password) => {
  await page.getByRole('textbox', { name: 'Email address' }).fill(email);
  await page.getByRole('textbox', { name: 'Password' }).fill(password);
  await page.getByRole('button', { name: 'Log in' }).click();
};
