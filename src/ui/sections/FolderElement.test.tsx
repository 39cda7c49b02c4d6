// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest';
import { permissionLevel } from '@/data/model/permissions';
import { fetchWorkspace } from '@/data/store/accounts/workspace.records';
import { getItems } from '@/data/store/projects/items.records';
import { allByRole, byRole, namesByRole, press, type } from '@/testing/draw';
import { drawInApp, settle } from '@/testing/drawInApp';
import { aProject, aUser, emma, signedIn, world } from '@/testing/signedIn';
import { FolderElement } from './FolderElement';

const tom = aUser();
const ofTom = () => aProject({ owner: tom, members: [{ who: emma, level: permissionLevel.write }] });

const drawFolder = async (projects: ReturnType<typeof aProject>[]) => {
  const { app } = await signedIn(world({ users: [tom], folders: [{ name: 'Clients', projects }] }));
  await app.fetch(fetchWorkspace());
  const folder = () => app.select(getItems()).items[0]!;
  const onToggleFolder = vi.fn();
  await drawInApp(app, <FolderElement isClosed item={folder()} onToggleFolder={onToggleFolder} />);
  return { app, folder, onToggleFolder };
};

it.each([
  ['an empty folder', [], ['Rename', 'Delete']],
  ['a folder of somebody else’s projects', [ofTom()], ['Rename']],
  ['a folder with one’s own project', [ofTom(), aProject()], ['Rename', 'Archive']],
])('%s', async (_, projects, expected) => {
  await drawFolder(projects);
  await press(byRole('button', 'Menu Clients'));
  expect(namesByRole('button').filter((name) => /^(Rename|Delete|Archive)$/.test(name))).toEqual(expected);
});

it('takes a new name without the blanks around it', async () => {
  const { folder } = await drawFolder([aProject()]);
  await press(byRole('button', 'Menu Clients'));
  await press(byRole('button', 'Rename'));
  await type(byRole('textbox', 'Folder name'), '  Customers ');
  await press(byRole('button', 'Confirm'));
  await settle();
  expect(folder().name).toBe('Customers');
});

it('opens once more with a name that was not saved', async () => {
  const { app, folder } = await drawFolder([aProject()]);
  const openField = async () => {
    await press(byRole('button', 'Menu Clients'));
    await press(byRole('button', 'Rename'));
    return byRole('textbox', 'Folder name') as HTMLInputElement;
  };
  app.network.fetch = async () => new Response('{}', { status: 403 });
  await type(await openField(), 'Customers');
  await press(byRole('button', 'Confirm'));
  await settle();
  expect(folder().name).toBe('Clients');
  expect((await openField()).value).toBe('Customers');
  await press(allByRole('button').find(({ name }) => name === 'Close')!.element);
  expect((await openField()).value).toBe('Clients');
});
