import { aProject, aTask, aUser, emma } from '@/testing/signedIn';
import { getAccountMembers } from '../../accounts/accountMembers';
import { getProjectMembers } from '../../projects/projectMembers';
import * as records from '../../projects/projectMembers.records';
import type { Domain } from '../histories.fixtures';
import { getProjects } from '../picture.fixtures';
import type { User } from '../user.fixtures';

const tom = aUser();
const ship = aProject({
  name: 'Ship',
  owner: tom,
  members: [{ who: emma, level: 4 }],
  tasks: [aTask({ members: [tom, emma] })],
});
const levels = [1, 0, 4, 6] as const;

const chooseOther = ({ store, choose }: User) =>
  choose(
    getProjects(store).flatMap(({ id: projectId, members = [] }) =>
      members
        .filter(({ memberId }) => memberId !== emma.member)
        .map(({ memberId }) => ({ projectId, memberId })),
    ),
  );

export const projectMembers: Domain = {
  shared: [ship],
  changes: {
    addMember: ({ store, modify, choose, ofProject }) => {
      const { id: memberId } = choose(getAccountMembers(store).filter(({ id }) => id !== emma.member));
      return modify(records.createProjectMember, { ...ofProject(), memberId, permission: choose(levels) });
    },
    addNewMember: ({ modify, ofProject, name }) =>
      modify(records.createProjectMember, { ...ofProject(), newMemberName: name(), permission: 2 }),
    changeLevel: (user) =>
      user.modify(records.modifyProjectMember, { ...chooseOther(user), newPermission: user.choose(levels) }),
    assignByDefault: (user) =>
      user.modify(records.modifyProjectMember, {
        ...chooseOther(user),
        newAssignedByDefault: user.choose([false, true]),
      }),
    replaceMember: (user) =>
      user.modify(records.replaceProjectMember, {
        ...chooseOther(user),
        newMember: user.choose(getAccountMembers(user.store)).id,
      }),
    removeMember: (user) => user.modify(records.removeProjectMember, chooseOther(user)),
    leave: ({ modify }) =>
      modify(records.leaveProject, { projectId: ship.id, memberId: emma.member, newPermission: 0 }),
  },
  picture: (store) => ({
    inAccount: getAccountMembers(store)
      .map(({ name }) => name)
      .sort(),
    inProjects: getProjects(store)
      .flatMap((project) =>
        getProjectMembers(store, project).map(
          ({ member, permissionId }) =>
            `${project.id} ${member.name} ${permissionId} ${!!member.assignedByDefault}`,
        ),
      )
      .sort(),
  }),
};
