import { expect, test } from 'vitest';
import type { SpecialField } from '@/data/model/server';
import { addOrganisation } from '../seeds/organisations';
import { createService } from '../service';
import { aMember, aProject, as, aTask, aUser, emma, world } from '../testing';

const anna = aMember({ email: 'anna@tidewell.example' });
const at = `accounts/${emma.account}/`;

const withAnna = () => {
  const task = aTask({ members: [anna], timelogs: [{ who: anna, estimated: 8, remaining: 8 }] });
  const project = aProject({ members: [{ who: anna, level: 2 }], tasks: [task] });
  return { project, ...as(createService({ world: world({ members: [anna], projects: [project] }) })) };
};

test('a member is added, changed, tagged and removed', async () => {
  const { post, patch, remove, get } = withAnna();
  const { id } = (await post(`${at}members/`, { name: 'Zoë', email: 'zoe@tidewell.example' })).result;
  const path = `${at}members/${id}/`;
  expect((await patch(path, { cost: 40, job: 'Builder', email: null })).result).toMatchObject({
    pricing: { cost: 40, revenue: null },
    job: 'Builder',
    email: null,
  });
  const [tag] = (await post(`${path}tags/`, { name: 'Site' })).result.tags;
  await patch(`${at}tags/${tag.id}/`, { name: 'On site' });
  expect((await post(`${path}tags/`, { tag: tag.id })).result.tags).toEqual([
    { id: tag.id, name: 'On site' },
  ]);
  expect((await post(`${at}tags/`, { name: 'on site ' })).status).toBe(400);
  await remove(`${at}tags/${tag.id}/`);
  expect((await patch(path, {})).result.tags).toEqual([]);
  expect((await remove(path)).status).toBe(204);
  expect((await get(`${at}members/`)).result).toHaveLength(2);
});

test('a colleague sees what a user has entered in the profile', async () => {
  const tom = aUser({ firstName: 'Tom' });
  const record = aMember({ name: tom.email, user: tom.id, job: 'Guest' });
  const state = world({ users: [tom], members: [record] });
  const { id, customFields } = addOrganisation(state);
  customFields.push({ id: 'number', fieldType: 'numeric', isVisible: true } as Required<SpecialField>);
  for (const user of state.users.values()) user.organisations.push(id);
  const service = createService({ world: state });

  const { patch } = as(service, tom);
  await patch('me/', { lastName: 'Lind' });
  await patch('me/profile/', { company: 'Tidewell', position: 'Architect' });
  await patch(`accounts/${tom.account}/members/${tom.member}/`, {
    cost: 58,
    customField: 'number',
    customValues: [7],
  });

  const { get } = as(service);
  const values = [{ customField: 'number', content: 7 }];
  expect((await get(`${at}members/`)).result[1]).toMatchObject({
    id: record.id,
    name: 'Tom Lind',
    company: 'Tidewell',
    job: 'Architect',
    pricing: { cost: 58 },
    subscriptionCustomValues: values,
  });
  expect((await get(`shop/subscriptions/${id}/custom-values/?member=${tom.member}`)).result).toMatchObject(
    values,
  );
});

test('whoever is removed leaves projects and tasks, with their time', async () => {
  const { remove, get, project } = withAnna();
  expect((await remove(`${at}members/${emma.member}/`)).status).toBe(400);
  await remove(`${at}members/${anna.id}/`);
  expect((await get(`projects/${project.id}/members/`)).result).toHaveLength(1);
  expect((await get(`projects/${project.id}/tasks/`)).result.results).toMatchObject([
    { assignedMembers: [], globalTimelogs: [] },
  ]);
});

test.each([
  [{ name: '' }, 'The name may not be empty.'],
  [{ name: 'Zoë', email: 'zoe' }, 'This is no e-mail address.'],
  [{ name: 'Zoë', email: 'Anna@Tidewell.example' }, 'One of your members has this address already.'],
  [{ name: 'Zoë', email: emma.email }, 'One of your members has this address already.'],
])('%j is refused', async (body, message) => {
  const { post } = withAnna();
  expect(await post(`${at}members/`, body)).toEqual({ status: 400, displayUserMessage: true, message });
});
