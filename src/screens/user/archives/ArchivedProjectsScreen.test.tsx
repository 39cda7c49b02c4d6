// @vitest-environment happy-dom
import { act } from 'react';
import { expect, it } from 'vitest';
import { byRole, namesByRole, press } from '@/testing/draw';
import { drawInApp, settle } from '@/testing/drawInApp';
import { aProject, signedIn, world } from '@/testing/signedIn';
import { ArchivedProjectsScreen } from './ArchivedProjectsScreen';

it('takes a deleted project away at once, and brings it back with a word when that is refused', async () => {
  const projects = ['House', 'Shed'].map((name) => aProject({ name, archivedAt: '2026-03-04T12:00:00Z' }));
  const { app } = await signedIn(world({ projects }));
  await drawInApp(app, <ArchivedProjectsScreen />);
  await settle();
  const refusal = Promise.withResolvers<Response>();
  app.network.fetch = () => refusal.promise;

  await press(byRole('button', 'Delete House'));
  await press(byRole('button', 'Confirm'));
  expect(namesByRole('group')).toEqual(['Shed']);
  await act(async () => refusal.resolve(Response.json({}, { status: 403 })));
  await settle();
  expect(namesByRole('group')).toEqual(['House', 'Shed']);
  expect(document.body.textContent).toContain('Not saved');
});
