import type { State, User } from '../state';
import { untie } from './accountMembers';
import { leave } from './projectMembers';
import { deleteProject } from './projects';

export const closeSessions = (state: State, user: User, except?: string) => {
  for (const [token, owner] of state.tokens) {
    if (owner === user.id && token !== except) state.tokens.delete(token);
  }
};

/** The user is gone, with the own account and its projects. Other accounts keep their record of the person. */
export const deleteUser = (state: State, user: User) => {
  for (const project of [...state.projects.values()]) {
    if (project.account === user.account) deleteProject(state, user, project);
  }
  for (const member of state.members.values()) if (member.user === user.id) untie(state, member);
  for (const project of state.projects.values()) {
    if (project.members.some((member) => member.id === user.member)) leave(state, project, user.member);
  }
  const { members } = state.accounts.get(user.account)!;
  for (const [id, { fromUser, inviter }] of state.memberships) {
    if (fromUser === user.id || members.includes(inviter ?? '')) state.memberships.delete(id);
  }
  for (const [id, item] of state.items) if (item.user === user.id) state.items.delete(id);
  for (const [key, mail] of state.keys) if (mail.user === user.id) state.keys.delete(key);
  for (const id of members) state.members.delete(id);
  closeSessions(state, user);
  state.accounts.delete(user.account);
  state.users.delete(user.id);
};
