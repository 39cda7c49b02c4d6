import { expect, it } from 'vitest';
import type { Member, Membership } from '@/data/model';
import { checkMemberEmail } from '@/ui/forms/checkEmail';
import { sortInvitations } from './invitations/sortInvitations';
import { findMembers } from './list/listedMembers';
import { deletionQuestion, profileRights } from './member/memberRules';
import { describeNewMember } from './newMember';

const people = [
  { id: 'zed', name: 'Zed', email: 'Crane@site.example' },
  { id: 'anne1', name: 'Anne', email: null },
  { id: 'elodie', name: 'Élodie', email: null },
  { id: 'anne2', name: 'Anne', email: null },
  { id: 'jeanne', name: 'Jeanne-Marie', email: null },
];

it.each([
  ['', 'ASC', 'anne1 anne2 elodie jeanne zed'],
  ['', 'DESC', 'zed jeanne elodie anne1 anne2'],
  ['elodie', 'ASC', 'elodie'],
  [' ANN ', 'ASC', 'anne1 anne2 jeanne'],
  ['jeanne m', 'ASC', 'jeanne'],
  ['crane', 'ASC', 'zed'],
  ['null', 'ASC', ''],
] as const)('finds "%s" in the order %s', (filterString, orderValue, ids) => {
  expect(
    findMembers(people, { filterString, orderValue })
      .map(({ id }) => id)
      .join(' '),
  ).toBe(ids);
});

it('cuts the name of a new member, but not the address', () => {
  const address = `${'a'.repeat(62)}@site.example`;
  expect(describeNewMember(address, 60)).toEqual({ memberName: 'a'.repeat(60), memberEmail: address });
  expect(describeNewMember(' Ann ')).toEqual({ memberName: ' Ann ' });
});

it('sorts invitations into those to answer, those that wait and those that were declined', () => {
  const invitations = [
    ['Zoé', 1, null],
    ['Adam', 1, null],
    ['Bea', 2, 'zed'],
    ['me', 1, 'zed'],
    ['me', 1, 'zed'],
    ['me', 1, 'elodie'],
    ['me', 1, 'gone'],
    ['me', 3, 'jeanne'],
    ['Carl', 3, 'anne1'],
  ].map(([from, status, member], id) => ({ id, status, member, fromUser: { id: from, firstName: from } }));
  expect(sortInvitations(invitations as unknown as Membership[], people as Member[], 'me')).toMatchObject({
    received: [{ id: 1 }, { id: 0 }],
    sent: [{ membership: { id: 5 } }, { membership: { id: 3 } }],
    rejected: [{ member: { id: 'jeanne' } }],
  });
});

it.each([
  [undefined, true, true, 'confirmDeleteLabel'],
  [0, true, false, 'confirmDeletePendingLabel'],
  [1, false, false, 'confirmDeletePendingLabel'],
  [2, false, true, 'confirmDeleteAcceptedLabel'],
  [3, true, true, 'confirmDeleteLabel'],
])('knows what an invitation with the status %s holds on to', (status, canEditEmail, canUpload, question) => {
  expect(profileRights({ relatedUser: null }, status, true)).toEqual({
    canEdit: true,
    canEditEmail,
    canUpload,
  });
  expect(deletionQuestion(status)).toBe(`memberDetailModal.${question}`);
});

it.each([
  ['crane@site.example', undefined, 'Email address already used'],
  ['CRANE@site.example', 'Crane@site.example', undefined],
  ['crane@', undefined, 'This email address is not valid'],
  ['Ann@gmial.com', undefined, 'Do you mean ann@gmail.com?'],
])('checks the address %s', (text, own, message) => {
  expect(checkMemberEmail(text, people, own)?.message).toBe(message);
});
