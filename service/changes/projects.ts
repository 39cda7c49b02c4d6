import { BUZZ_TYPE_CODE } from '@/data/model/buzzTypes';
import type * as Server from '@/data/model/server';
import { type EffectiveId, instant, named, type Project, type State, type User } from '../state';
import { sendBuzz } from './buzzes';
import { itemsOf, placeItem, removeItem, siblingsOf, takeOut } from './items';

const usersOf = (state: State, project: Project): Server.Id[] =>
  project.members.flatMap((member) => (member.level === 0 ? [] : (state.members.get(member.id)?.user ?? [])));

const tell = (state: State, users: Server.Id[], user: User, project: Project, buzzType: string) =>
  sendBuzz(state, users, { buzzType, fromUser: user.id, project: named(project) });

export const tellProject = (state: State, user: User, project: Project, buzzType: string) =>
  tell(state, usersOf(state, project), user, project, buzzType);

export const tellMember = (
  state: State,
  user: User,
  project: Project,
  member: EffectiveId,
  buzzType: string,
) => tell(state, [state.members.get(member)?.user ?? []].flat(), user, project, buzzType);

/** Out of every side bar. The entries are kept, for the day the project comes back. */
export const archiveProject = (state: State, user: User, project: Project) => {
  if (project.archivedAt !== null) return;
  project.archivedAt = instant(state);
  project.archivedBy = user.id;
  for (const item of itemsOf(state, project.id)) {
    takeOut(siblingsOf(state, item), item.id);
    item.parent = null;
  }
  tellProject(state, user, project, BUZZ_TYPE_CODE.ARCHIVED_PROJECT);
};

export const restoreProject = (state: State, user: User, project: Project) => {
  if (project.archivedAt === null) return;
  project.archivedAt = null;
  project.archivedBy = null;
  for (const item of itemsOf(state, project.id)) placeItem(state, item, null, 0);
  tellProject(state, user, project, BUZZ_TYPE_CODE.UNARCHIVED_PROJECT);
};

/** Gone for everybody, with all that is in it. */
export const deleteProject = (state: State, user: User, project: Project) => {
  tellProject(state, user, project, BUZZ_TYPE_CODE.DELETED_PROJECT);
  for (const item of itemsOf(state, project.id)) removeItem(state, item);
  for (const id of project.gantt) {
    for (const { id: file } of state.tasks.get(id)?.attachments ?? []) state.files.delete(file);
    state.tasks.delete(id);
  }
  for (const id of project.tasklists) state.tasklists.delete(id);
  for (const other of state.users.values()) {
    other.customWidgets = other.customWidgets.filter((widget) => widget.project !== project.id);
  }
  state.projects.delete(project.id);
};
