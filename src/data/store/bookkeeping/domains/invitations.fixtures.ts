import type { Store } from '@/data/manager/storeTypes';
import { inviteStatus } from '@/data/model';
import { aProject, aUser, emma, signIn } from '@/testing/signedIn';
import { getAccountMembers } from '../../accounts/accountMembers';
import {
  createAccountMember,
  modifyAccountMember,
  removeAccountMember,
} from '../../accounts/members.records';
import * as records from '../../accounts/memberships.records';
import { getProjectMembers } from '../../projects/projectMembers';
import type { Domain } from '../histories.fixtures';
import { getProjects } from '../picture.fixtures';
import type { User } from '../user.fixtures';

const inviters = ['Tom', 'Ines', 'Omar'].map((firstName) => aUser({ firstName }));
/** The user behind Anna, who has tasks. */
const annasUser = aUser({ firstName: 'Anna' });

const getInvitations = (store: Store) =>
  records.getMemberships.select({ store, param: undefined }).memberships;

const chooseOther = ({ store, choose }: User) =>
  choose(getAccountMembers(store).filter(({ id }) => id !== emma.member)).id;

export const invitations: Domain = {
  shared: [annasUser, ...inviters].map((owner) => aProject({ owner })),

  furnish: async (app, { anna, service }) => {
    await app.modify(modifyAccountMember, { member: anna, email: annasUser.email });
    const { result: ben } = await app.modify(createAccountMember, {
      memberName: 'Ben Roth',
      memberEmail: 'ben@tidewell.example',
    });
    await app.modify(records.sendMembershipInvitation, { memberIds: [ben.id] });
    for (const { email } of inviters) {
      const theirs = await signIn(service, { email });
      const { result } = await theirs.modify(createAccountMember, {
        memberName: 'Emma',
        memberEmail: emma.email,
      });
      await theirs.modify(records.sendMembershipInvitation, { memberIds: [result.id] });
    }
  },

  load: (app) => app.fetch(records.fetchAccountMemberships()),

  picture: (store) => ({
    toAnswer: store.root.getEntity().pendingMembershipsCount,
    invitations: getInvitations(store)
      .map(({ id, member, status }) => `${id} ${member} ${status}`)
      .sort(),
    members: getAccountMembers(store)
      .map(({ name, inviteStatus, relatedUser }) => `${name} ${inviteStatus} ${relatedUser?.id}`)
      .sort(),
    inProjects: getProjects(store)
      .flatMap((project) =>
        getProjectMembers(store, project).map(({ member }) => `${project.id} ${member.id}`),
      )
      .sort(),
  }),

  changes: {
    invite: (user) => user.modify(records.sendMembershipInvitation, { memberIds: [chooseOther(user)] }),
    answer: ({ store, modify, choose }) => {
      const waiting = getInvitations(store).filter(
        ({ fromUser, status }) => fromUser.id !== emma.id && status === inviteStatus.pending,
      );
      return modify(records.patchMembership, {
        membershipId: choose(waiting).id,
        status: choose([inviteStatus.accepted, inviteStatus.rejected]),
      });
    },
    part: ({ store, modify, choose }) =>
      modify(records.deleteMembership, {
        memberId: choose(getInvitations(store).flatMap(({ member }) => member ?? [])),
      }),
    removeInvited: (user) => user.modify(removeAccountMember, { memberId: chooseOther(user) }),
  },
};
