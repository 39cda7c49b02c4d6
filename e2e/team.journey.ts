import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { aMember, aProject, aUser, emma, world } from '../service/testing';
import { openClient } from './client';
import { settings, signIn } from './signIn';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last();
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true });
const group = (page: Page, name: string) => page.getByRole('group', { name, exact: true });
const pick = async (page: Page, option: string) => {
  const row = page.getByRole('radio', { name: option, exact: true });
  await row.click();
  await row.waitFor({ state: 'detached' });
};
const choose = async (page: Page, field: string, option: string) => {
  await page.getByRole('combobox', { name: field }).click();
  await pick(page, option);
};
const confirm = async (page: Page) => {
  const check = page.getByRole('dialog').getByRole('button', { name: 'Confirm' }).last();
  await check.click();
  await check.waitFor({ state: 'detached' });
};

const openTeam = async (seed: 'team' | 'large' = 'team') => {
  const opened = await openClient({ settings, seed }, { at: '/team' });
  await signIn(opened.page, 'emma.hart@tidewell.example');
  const { members, users } = opened.service.state;
  const { account } = [...users.values()].find(({ firstName }) => firstName === 'Emma')!;
  const memberNamed = (name: string) =>
    [...members.values()].find((one) => one.name === name && one.account === account);
  return { ...opened, memberNamed };
};

it('goes through 250 members from A to Z and back, and finds one by typing', async () => {
  const { page, complaints } = await openTeam('large');
  const crew = (number: number) => page.getByRole('link', { name: `Pump crew ${number} crew` });
  const toAgendaAndBack = async (name: string) => {
    await button(page, 'See the agenda').click();
    await page.getByRole('heading', { name: 'Agenda' }).waitFor();
    await button(page, 'Back').click();
    await heading(page, name).waitFor();
    await button(page, 'Back').click();
  };
  await crew(1).hover();
  await expect.poll(() => page.getByRole('link', { name: 'Pump crew' }).count()).toBeLessThan(30);
  await page.mouse.wheel(0, 100_000);
  await crew(99).click();
  await heading(page, 'Pump crew 99').waitFor();
  await button(page, 'Back').click();
  await crew(99).click();
  await toAgendaAndBack('Pump crew 99');
  await crew(99).hover();
  await page.mouse.wheel(0, -100_000);
  await crew(1).waitFor();

  await choose(page, 'Order', 'Z/A');
  await expect
    .poll(() => page.getByRole('link', { name: 'Pump crew' }).first().innerText())
    .toContain('crew 99');
  const search = page.getByRole('textbox', { name: 'Create or search' });
  await search.pressSequentially('CREW.217');
  await crew(217).click();
  await toAgendaAndBack('Pump crew 217');
  await expect.poll(() => search.inputValue()).toBe('CREW.217');
  await expect.poll(() => page.getByRole('link', { name: 'Pump crew' }).count()).toBe(1);
  expect(complaints).toEqual([]);
});

it("sets a member's projects, level, tags, costs and custom values", async () => {
  const { page, service, complaints, memberNamed } = await openTeam();
  const ben = memberNamed('Ben Foster')!;
  await page.getByRole('link', { name: ben.name }).click();
  await button(page, 'Organization').click();
  await page.getByRole('textbox', { name: 'Organization' }).fill('Town hall');
  await confirm(page);

  await button(page, 'Special fields').click();
  await page.getByRole('textbox', { name: 'Employee number' }).fill('4,5');
  await page.getByRole('textbox', { name: 'Notes' }).fill('Has the keys');
  await page.getByRole('checkbox', { name: 'Drives a van' }).click();
  await choose(page, 'Site pass', 'Green');
  await choose(page, 'Languages', 'German');
  await page.getByRole('combobox', { name: 'First day' }).click();
  await page.getByRole('radio', { name: /\b15\b/ }).click();
  expect(await page.getByText('Fax').count()).toBe(0);

  await button(page, 'Smart-tags').click();
  await choose(page, 'Add or create a smart-tag', 'Site');
  await button(page, 'Remove Site').waitFor();
  await page.getByRole('combobox', { name: 'Add or create a smart-tag' }).click();
  await page.getByRole('textbox', { name: 'Add or create a smart-tag' }).fill('Keys');
  await page.getByRole('radio', { name: 'Create "Keys"' }).click();
  await button(page, 'Remove Site').click();
  await button(page, 'Remove Keys').waitFor();

  await button(page, 'Budget management').click();
  await page.getByRole('textbox', { name: 'Cost/hour' }).fill('31.50');
  await button(page, 'Shared projects').click();
  await button(page, 'Add a project').click();
  await page.getByRole('dialog').getByRole('button', { name: 'House move' }).click();
  await pick(page, 'Modification');
  await group(page, 'House move').getByRole('button', { name: 'Modification' }).click();
  await pick(page, 'No access');
  const house = [...service.state.projects.values()].find(({ name }) => name === 'House move')!;
  const level = () => house.members.find(({ id }) => id === ben.id)?.level;
  await expect.poll(level).toBe(0);
  await expect
    .poll(() => ben)
    .toMatchObject({ company: 'Town hall', pricing: { cost: 31.5 }, tags: [expect.any(String)] });
  await expect
    .poll(() => ben.subscriptionCustomValues.map(({ content }) => content))
    .toEqual([
      ...[4.5, 'Has the keys', true, expect.any(String), [expect.any(String)]],
      expect.stringMatching(/-15$/),
    ]);

  const deleteBen = async () => {
    await button(page, 'Menu').click();
    await button(page, 'Delete').click();
    await confirm(page);
  };
  await deleteBen();
  const refusal = page.getByRole('alert').filter({ hasText: "You can't delete this member" });
  await refusal.getByRole('button', { name: 'Close' }).click();
  await button(page, 'Remove from project').click();
  await confirm(page);
  await page.getByText('No shared projects').waitFor();
  await deleteBen();
  await page.getByRole('link', { name: 'Ada Quinn' }).waitFor();
  await page.getByText(ben.name).waitFor({ state: 'detached' });
  await expect.poll(() => memberNamed(ben.name)).toBeUndefined();
  expect(complaints).toEqual([]);
});

it('thanks a colleague, also after a refusal, and goes to her agenda', async () => {
  const { page, service } = await openTeam();
  await page.getByRole('link', { name: 'Hannah Weiss' }).click();
  await button(page, 'Thanks!').click();
  await button(page, 'Add a message').click();
  const message = page.getByRole('textbox', { name: 'Add a message' });
  await message.and(page.locator(':focus')).waitFor();
  await page.keyboard.type('For the stairs');
  await button(page, 'Confirm').click();
  await message.waitFor({ state: 'detached' });
  await page.route('**/reward/', (route) => route.fulfill({ status: 500 }), { times: 1 });
  await button(page, 'Confirm').click();
  await page.getByText('Not saved').waitFor();
  await button(page, 'Confirm').click();
  await heading(page, 'Thanks!').waitFor({ state: 'detached' });
  const thanks = () =>
    [...service.state.users.values()].flatMap(({ buzzes }) =>
      buzzes.filter(({ description }) => description === 'For the stairs'),
    );
  await expect.poll(thanks).toHaveLength(1);

  await page
    .getByRole('dialog', { name: 'New badge' })
    .getByRole('button', { name: 'Close' })
    .first()
    .click();
  await button(page, 'See the agenda').click();
  await page.getByRole('heading', { name: 'Agenda' }).waitFor();
});

it('invites somebody new, and accepts, declines and withdraws invitations', async () => {
  const { page, service, complaints, memberNamed } = await openTeam();
  await page.getByRole('textbox', { name: 'Create or search' }).fill('Nora Lind');
  await button(page, 'Add').click();
  await button(page, 'Invite').click();
  const address = page.getByRole('textbox', { name: 'Email' });
  await address.fill('Ruth@townhall.example');
  await page.getByText('Email address already used').waitFor();
  await address.fill('nora@lind.example');
  await confirm(page);
  await page.getByText('Invitation pending sent on').waitFor();
  await expect
    .poll(() => service.outbox.at(-1))
    .toMatchObject({ to: 'nora@lind.example', kind: 'invitation' });

  await button(page, 'Back').click();
  await page.getByRole('tab', { name: 'Invitations' }).click();
  await button(page, 'Pending received invitations (2)').click();
  await group(page, 'Inês Carvalho').getByRole('button', { name: 'Accept' }).click();
  await group(page, 'Peter Novak').getByRole('button', { name: 'Decline' }).click();
  await confirm(page);
  await page.getByText('No pending received invitations.').waitFor();
  await button(page, 'Pending sent invitations (2)').click();
  await group(page, 'Joe Abara').getByRole('button', { name: 'Cancel' }).click();
  await confirm(page);
  await button(page, 'Rejected sent invitations (1)').click();
  await group(page, 'Victor Lang').getByRole('button', { name: 'Resend' }).click();
  await page.getByText('No rejected sent invitations.').waitFor();
  await expect
    .poll(() => [memberNamed('Joe Abara')?.user, memberNamed('Peter Novak')])
    .toEqual([null, undefined]);

  await page.reload();
  await page.getByRole('button', { name: /^Menu(,|$)/ }).click();
  await page.getByRole('link', { name: 'Members' }).click();
  // Until the side bar has gone, the tabs slide away under a press.
  await page.getByText('Dashboard').waitFor({ state: 'hidden' });
  await page.getByRole('tab', { name: 'Invitations' }).click();
  await group(page, 'Victor Lang').getByText('Sent on').waitFor();
  await page.getByRole('tab', { name: 'List' }).click();
  await page.getByRole('link', { name: 'Inês Carvalho' }).waitFor();
  expect(complaints).toEqual([]);
});

it('makes, renames, fills and deletes a smart tag', async () => {
  const anna = aMember();
  const { page, service, complaints } = await openClient(
    { world: world({ members: [anna] }) },
    { user: emma, at: '/team/smartTags/*/' },
  );
  const { tags } = service.state.accounts.get(emma.account)!;
  await page.getByRole('textbox', { name: 'Create new smart-tag' }).fill('Paintres');
  await button(page, 'Add').click();
  await group(page, 'Paintres').getByRole('button', { name: 'Menu' }).click();
  await button(page, 'Rename').click();
  await page.getByRole('textbox', { name: 'Smart-tag name' }).fill(' Painters ');
  await confirm(page);

  await group(page, 'Painters').getByRole('button', { name: '0 members' }).click();
  await choose(page, 'Add a member', anna.name);
  await button(page, '1 member').waitFor();
  await page.getByRole('combobox', { name: 'Add a member' }).click();
  await page.getByRole('textbox', { name: 'Add a member' }).fill('ben@site.example');
  await page.getByRole('radio', { name: 'Create "ben@site.example"' }).click();
  await button(page, '2 members').waitFor();
  await button(page, `Remove ${anna.name}`).click();
  await button(page, '1 member').waitFor();
  const tagged = () => [...service.state.members.values()].filter((member) => member.tags.length > 0);
  await expect
    .poll(() => [tags, tagged()])
    .toMatchObject([[{ name: 'Painters' }], [{ email: 'ben@site.example' }]]);

  await group(page, 'Painters').getByRole('button', { name: 'Menu' }).click();
  await button(page, 'Delete').click();
  await confirm(page);
  await group(page, 'Painters').waitFor({ state: 'detached' });
  await expect.poll(() => service.state.accounts.get(emma.account)!.tags).toEqual([]);
  expect(complaints).toEqual([]);
});

it('shows the stored tick again after a refusal, and keeps what was typed', async () => {
  const { page, memberNamed } = await openTeam();
  await page.getByRole('link', { name: 'Ben Foster' }).click();
  await button(page, 'Special fields').click();
  await page.route('**/members/*/', (route) => route.fulfill({ status: 500 }), { times: 2 });
  const tick = page.getByRole('checkbox', { name: 'Drives a van' });
  await tick.click();
  await page.getByText('Not saved').waitFor();
  await expect.poll(() => tick.isChecked()).toBe(false);

  const number = page.getByRole('textbox', { name: 'Employee number' });
  await number.fill('12');
  await number.press('Enter');
  await expect.poll(() => page.getByText('Not saved').count()).toBe(2);
  expect(await number.inputValue()).toBe('12');
  await number.press('Enter');
  await expect
    .poll(() => memberNamed('Ben Foster')!.subscriptionCustomValues)
    .toMatchObject([{ content: 12 }]);
});

it("keeps all of a member's page in sight while the phone is offline", async () => {
  const { page, context } = await openTeam();
  await page.getByRole('link', { name: 'Ben Foster' }).click();
  await button(page, 'Special fields').click();
  await choose(page, 'Languages', 'German');
  await context.setOffline(true);
  await page.getByRole('button', { name: 'Remove German', disabled: true }).waitFor();
  await button(page, 'Shared projects').click();
  await page.getByRole('button', { name: 'Add a project', disabled: true }).waitFor();
});

it.each([
  ['an invitation', true, ['memberships', 'members']],
  ['no invitation', false, ['members']],
])('deletes a user who has %s', async (_, isInvited, removed) => {
  const tom = aUser();
  const record = aMember({ name: 'Tom Okafor', user: tom.id });
  const state = world({ users: [tom], members: [record], projects: [aProject()] });
  const invitation = { id: 'm', fromUser: emma.id, invited: record.id, inviter: null, lastModified: '' };
  if (isInvited) state.memberships.set('m', { ...invitation, status: 2 });
  const { page } = await openClient({ world: state }, { user: emma, at: `/member-detail/${record.id}` });
  const deleted: unknown[] = [];
  page.on(
    'request',
    (request) => request.method() === 'DELETE' && deleted.push(request.url().split('/').at(-3)),
  );
  await heading(page, record.name).waitFor();
  await button(page, 'Menu').click();
  await button(page, 'Delete').click();
  await confirm(page);
  await page.getByText("You haven't added any members yet.").waitFor();
  await expect.poll(() => deleted).toEqual(removed);
});
