// @vitest-environment happy-dom
import { act } from 'react';
import { useLocation } from 'react-router';
import { expect, it, vi } from 'vitest';
import { uncaughtErrors } from '@/platform/uncaughtErrors';
import { byRole, press } from '@/testing/draw';
import { drawInApp } from '@/testing/drawInApp';
import { signedIn, world } from '@/testing/signedIn';
import { CrashGuard } from './CrashGuard';

it('reports a screen that crashes, and leads on from it', async () => {
  const reported = vi.fn();
  uncaughtErrors.setHandler(reported);
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const broken = new Set(['/', '/team']);
  const Screen = () => {
    const { pathname } = useLocation();
    if (broken.has(pathname)) throw new Error('Bug');
    return `Screen ${pathname}`;
  };
  const { app } = await signedIn(world());
  const { history, drawerChanges } = await drawInApp(
    app,
    <CrashGuard>
      <Screen />
    </CrashGuard>,
  );
  expect(document.body.textContent).toContain('Something went wrong.');
  expect(reported).toHaveBeenCalledWith(new Error('Bug'));
  await press(byRole('button', 'Menu'));
  expect(drawerChanges).toEqual([true]);

  await act(async () => history.navigate('/user'));
  expect(document.body.textContent).toBe('Screen /user');
  await act(async () => history.navigate('/team'));
  broken.delete('/team');
  await press(byRole('button', 'Try again'));
  expect(document.body.textContent).toBe('Screen /team');
});
