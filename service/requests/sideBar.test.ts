/*
 * Checks the side bar as a tree that each user keeps apart from the others. The helper builds a
 * folder with two projects and one loose project for Emma, while Tom sees two of these projects
 * without a folder. The tests change Emma's tree by requests and then compare both the tree and
 * what Tom sees or is told.
 */
import { describe, expect, test } from 'vitest';
import { createService } from '../service';
import { aProject, as, aTask, aUser, emma, world } from '../testing';

const tom = aUser();

const withFolder = () => {
  // The roles matter for the folder tests: Library is Emma's with Tom as a member, School is Tom's
  // with Emma at level 1, and Garden is Emma's alone.
  const [library, school, garden] = [
    aProject({
      name: 'Library',
      members: [{ who: tom, level: 2 }],
      tasks: [aTask({ completion: 100 }), aTask()],
    }),
    aProject({ name: 'School', owner: tom, members: [{ who: emma, level: 1 }] }),
    aProject({ name: 'Garden' }),
  ];
  const folder = { id: 'clients', name: 'Clients', projects: [library, school] };
  const service = createService({ world: world({ users: [tom], folders: [folder], projects: [garden] }) });
  // Writes each entry as parent/position and name, so "clients/1 School" is the second entry in
  // the folder and "/1 Garden" the second at the top.
  const tree = async (user = emma) => {
    const { result } = await as(service, user).get('me/sidebar/items/');
    return result.map(
      ({ name, parent, position }: Record<string, unknown>) => `${parent ?? ''}/${position} ${name}`,
    );
  };
  // A project has an entry for each user who sees it, so the project id alone would not settle
  // which one is meant.
  const itemOf = (project: { id: string }) =>
    [...service.state.items.values()].find((item) => item.project === project.id && item.user === emma.id)!
      .id;
  return { service, library, school, garden, tree, itemOf, ...as(service) };
};

describe('the side bar', () => {
  test('lists folders and projects with their places and task counts', async () => {
    const { get, tree } = withFolder();
    expect(await tree()).toEqual(['/0 Clients', 'clients/0 Library', 'clients/1 School', '/1 Garden']);
    const [folder, library] = (await get('me/sidebar/items/')).result;
    // The folder sums up its projects: Library brings two tasks, one of them complete, and School
    // brings none.
    expect(folder).toMatchObject({ project: null, taskCount: 2, taskDoneCount: 1 });
    expect(library.project).toMatchObject({
      itemId: library.id,
      createdBy: { id: emma.id, name: 'Emma Hart' },
    });
    expect(library.project.permissions[0].members[0]).not.toHaveProperty('assignedByDefault');
  });

  test('keeps moves, names and colours for one user alone', async () => {
    const { patch, get, tree, itemOf, library, garden } = withFolder();
    // Garden goes in at 1, giving Library, Garden, School. Moving Library to 2 then gives Garden,
    // School, Library, so a position counts in the list without the moved entry.
    await patch(`me/sidebar/items/${itemOf(garden)}/`, { parent: 'clients', position: 1 });
    await patch(`me/sidebar/items/${itemOf(library)}/`, { position: 2 });
    await patch('me/sidebar/items/clients/', { name: 'Customers' });
    expect(await tree()).toEqual([
      '/0 Customers',
      'clients/0 Garden',
      'clients/1 School',
      'clients/2 Library',
    ]);
    expect(await tree(tom)).toEqual(['/0 Library', '/1 School']);
    await patch(`me/sidebar/items/${itemOf(library)}/`, { color: '123ABC' });
    // This colour is a preset and is therefore not added to the user's own colours; the one before
    // it is.
    await patch(`me/sidebar/items/${itemOf(library)}/`, { color: 'E5CD87' });
    expect((await get('auth/user/')).result.preferences.projectColors).toEqual(['123ABC']);
  });

  // The last case pairs a valid name with a position of the wrong type: the name must not be
  // applied before the whole body has been checked.
  test.each([
    ['a folder into a folder', 400, 'clients', { parent: 'clients' }],
    ['an empty name', 400, 'clients', { name: ' ' }],
    ['an unknown folder', 404, 'garden', { parent: 'nowhere' }],
    ['a wrong type, whatever else is right', 400, 'clients', { name: 'Customers', position: '1' }],
  ])('refuses %s and changes nothing', async (_, status, item, body) => {
    const { patch, tree, itemOf, garden } = withFolder();
    const before = await tree();
    expect((await patch(`me/sidebar/items/${item === 'garden' ? itemOf(garden) : item}/`, body)).status).toBe(
      status,
    );
    expect(await tree()).toEqual(before);
  });

  // Emma administers Library but not School, so School stays and moves up to place 0, and the
  // folder remains because it is not empty. Tom loses Library from his own tree and gets one buzz
  // about it.
  test.each(['archived', 'deleted'])('a folder %s takes along what its user administers', async (how) => {
    const { patch, remove, get, service, tree, library, school } = withFolder();
    if (how === 'archived') await patch('me/sidebar/items/clients/', { isActive: false });
    else await remove('me/sidebar/items/clients/');
    expect(await tree()).toEqual(['/0 Clients', 'clients/0 School', '/1 Garden']);
    expect(await tree(tom)).toEqual(['/0 School']);
    // An archived project can still be fetched, a deleted one cannot.
    expect((await get(`projects/${library.id}/`)).status).toBe(how === 'archived' ? 200 : 404);
    expect((await get(`projects/${school.id}/`)).status).toBe(200);
    expect(
      service.state.users.get(tom.id)!.buzzes.map((buzz) => [buzz.buzzType, buzz.project?.name]),
    ).toEqual([[how === 'archived' ? 'ap' : 'dp', 'Library']]);
  });
});
