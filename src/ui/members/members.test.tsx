// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest';
import type { Member } from '@/data/model';
import { allByRole, byRole, namesByRole, press, type } from '@/testing/draw';
import { drawInApp, settle } from '@/testing/drawInApp';
import { eventually } from '@/testing/eventually';
import { aMember, aProject, aTask, signedIn, world } from '@/testing/signedIn';
import { MemberPermissionModal } from './MemberPermissionModal';
import { SwitchableCombobox } from './SwitchableCombobox';

const [design, sales] = [
  { id: 'design', name: 'Design' },
  { id: 'sales', name: 'Sales' },
];
const [anna, bob, cleo] = [aMember(), aMember({ name: 'Bob Li' }), aMember({ name: 'Cleo Roy' })];
const task = aTask();
const project = aProject({ tasks: [task], members: [{ who: anna, level: 1 }] });
const offered: Member[] = [
  { ...anna, tags: [] },
  { ...bob, tags: [design], email: 'robert@tidewell.example' },
  { ...cleo, tags: [design] },
].map((member) => ({ ...member, relatedUser: null }) as Member);

const drawCombobox = async (props: { task?: { id: string }; disabled?: boolean } = {}) => {
  const { app } = await signedIn(world({ members: [anna, bob, cleo], projects: [project] }));
  const account = app.store.root.getEntity().accountId!;
  app.store.collections.get('tags').setEntities([sales, design]);
  app.store.collections.get('accounts').setEntity({ id: account, tagsIds: [sales.id, design.id] });
  const sent: [place: string, body: unknown][] = [];
  const { fetch } = app.network;
  app.network.fetch = (address, init) => {
    const place = String(address).includes(task.id) ? 'task' : 'project';
    if (init?.method === 'POST') sent.push([place, JSON.parse(String(init.body))]);
    return fetch(address, init);
  };
  const view = () => (
    <SwitchableCombobox
      project={project}
      projectMembers={[{ memberId: anna.id }]}
      availableMembers={offered.map((member) => ({ member: { ...member } }))}
      {...props}
    />
  );
  const { redraw } = await drawInApp(app, view());
  return { sent, redraw: () => redraw(view()) };
};

const choose = async (field: string, option: string) => {
  await press(byRole('combobox', field));
  await press(byRole('radio', option));
};

it('assigns a member of the project at once, and asks for the permission of another', async () => {
  const { sent } = await drawCombobox({ task });
  await choose('Add a member', 'Anna Berg');
  expect(allByRole('dialog')).toEqual([]);

  await press(byRole('combobox', 'Add a member'));
  await type(byRole('textbox', 'Add a member'), 'ROBERT@');
  expect(namesByRole('radio')).toEqual(['Create "ROBERT@"', 'Bob Li']);
  await press(byRole('radio', 'Bob Li'));
  await press(byRole('radio', 'No access'));
  await settle();
  expect(sent).toEqual([
    ['task', { member: anna.id }],
    ['task', { member: bob.id, profileType: 0 }],
  ]);
});

const address = `${'d'.repeat(55)}@tidewell.example`;

it.each([
  ['Dan Wu', { name: 'Dan Wu' }],
  [address, { name: address.slice(0, 60), email: address }],
])('creates the member %s in the project', async (text, expected) => {
  const { sent } = await drawCombobox();
  await press(byRole('combobox', 'Add a member'));
  await type(byRole('textbox', 'Add a member'), text);
  await press(byRole('radio', `Create "${text}"`));
  await press(byRole('radio', 'Read-only'));
  await settle();
  expect(sent).toEqual([['project', { ...expected, profileType: 1 }]]);
});

it('adds the members of a smart tag, whose permissions outlast a redraw but not the window', async () => {
  const { sent, redraw } = await drawCombobox();
  const field = 'Members of a smart-tag';
  await press(byRole('switch', field));
  await choose(field, 'Sales');
  expect(allByRole('dialog')).toEqual([]);

  await choose(field, 'Design');
  await choose('Bob Li', 'Administrator');
  await press(byRole('button', 'Back'));
  await choose(field, 'Design');
  await choose('Cleo Roy', 'Read-only');
  await redraw();
  await press(byRole('button', 'Confirm'));
  await eventually(async () => {
    await settle();
    expect(sent).toEqual([
      ['project', { member: bob.id, profileType: 2 }],
      ['project', { member: cleo.id, profileType: 1 }],
    ]);
  });
  expect(allByRole('dialog')).toEqual([]);
});

it('does nothing while it is disabled', async () => {
  await drawCombobox({ disabled: true });
  await press(byRole('switch', 'Members of a smart-tag'));
  await press(byRole('combobox', 'Add a member'));
  expect(allByRole('dialog')).toEqual([]);
});

it.each([
  ['No access', []],
  ['Modification', [['of-user', { newPermission: 2 }]]],
])('takes "No access" for a level, from which "%s" reports %j', async (level, expected) => {
  const { app } = await signedIn(world());
  const handlers = { handleUpdateMember: vi.fn(), setModalVisible: vi.fn() };
  const member = { id: 'of-account', relatedUser: { userMember: 'of-user' } } as Member;
  await drawInApp(
    app,
    <MemberPermissionModal
      memberPermissionModalIsVisible
      currentMember={{ ...member, profileType: 0 }}
      {...handlers}
    />,
  );
  expect(namesByRole('radio')).toEqual([
    'Administrator',
    'Modification',
    'Limited modification',
    'Read-only',
    'Limited read-only',
    'No access',
  ]);
  expect(byRole('radio', 'No access').getAttribute('aria-checked')).toBe('true');
  await press(byRole('radio', level));
  expect(handlers.handleUpdateMember.mock.calls).toEqual(expected);
  expect(handlers.setModalVisible).toHaveBeenCalledWith(false);
});
