import type { Store } from '@/data/manager/storeTypes';
import type { ProjectMemberEntry } from '@/data/model';
import type { Id } from '@/data/model/server';
import { getUserId } from '../accounts/currentUser';

export const getEntries = ({ collections }: Store, projectId: Id) =>
  new Map(
    collections
      .get('projects')
      .getEntity(projectId)
      ?.members?.map((entry) => [entry.memberId, entry]),
  );

/** Not every answer says who is assigned by default: then what is known stays. */
export const renewEntry = (
  known: ProjectMemberEntry | undefined,
  { assignedByDefault = known?.assignedByDefault, ...entry }: ProjectMemberEntry,
): ProjectMemberEntry => ({ ...entry, ...(assignedByDefault !== undefined && { assignedByDefault }) });

/** Says what stored members are in a stored project; those who are new to it come last. */
export function setProjectEntries(store: Store, projectId: Id, changed: readonly ProjectMemberEntry[]) {
  const projects = store.collections.get('projects');
  if (!projects.includes(projectId)) return;
  const entries = getEntries(store, projectId);
  for (const entry of changed) entries.set(entry.memberId, renewEntry(entries.get(entry.memberId), entry));
  const own = changed.findLast(
    ({ memberId }) =>
      store.collections.get('members').getEntity(memberId)?.relatedUser?.id === getUserId(store),
  );
  projects.setEntity({
    id: projectId,
    members: [...entries.values()],
    ...(own && { profileType: own.permissionId }),
  });
}
