import type { Store } from '@/data/manager/storeTypes';
import { getUserMemberIdIfExisting } from '@/data/manager/userMemberId';
import { TASK_FILTERS_FIELDS } from '@/data/model/filterGrammar';
import type { TaskFilter } from '@/data/model/filters';
import type { Member } from '@/data/model/members';
import type { Id } from '@/data/model/server';
import { getAllItems } from '../projects/items';
import { asAccountMembers, getTagsIds, type KnownMember } from './accountMembers';

/** What a condition on members or projects holds: its groups, each with the ids that it asks for. */
interface IdCondition {
  field: string;
  value: Id[];
}
type IdGroups = { [Group in 'and' | 'or']?: IdCondition[] };

const getGroups = (filter: TaskFilter, { field }: { field: string }) => {
  const condition = filter.filter?.and?.find((candidate) => candidate.field === field);
  if (!condition) return undefined;
  const { and = [], or = [] } = (condition.value ?? {}) as IdGroups;
  const given = (conditions: IdCondition[]) => conditions.filter(({ value }) => value.length > 0);
  return { and: given(and), or: given(or) };
};

const hasId = (member: Member, ids: Id[]) => ids.includes(getUserMemberIdIfExisting(member));

/** Whether a member is one of those, or carries one of those tags. */
const meetsAny = (member: KnownMember, { field, value }: IdCondition) =>
  (field === 'id' && hasId(member, value)) ||
  (field === 'tags' && getTagsIds(member).some((id) => value.includes(id)));

/** Whether a member is one of those, or carries all of those tags. */
const meetsAll = (member: KnownMember, { field, value }: IdCondition) => {
  if (field === 'tags') return value.every((id) => getTagsIds(member).includes(id));
  return field !== 'id' || hasId(member, value);
};

/** The members that a saved filter means, as projects and tasks know them; null when it asks for none. */
export function getFilteredMemberIds(store: Store, filter: TaskFilter) {
  const groups = getGroups(filter, TASK_FILTERS_FIELDS.members);
  if (!groups) return null;
  const { and, or } = groups;
  const members = store.collections
    .get('members')
    .getAllEntities()
    .map(asAccountMembers(store))
    .filter((member) => or.length === 0 || or.some((condition) => meetsAny(member, condition)))
    .filter((member) => and.every((condition) => meetsAll(member, condition)));
  return [...new Set(members.map(getUserMemberIdIfExisting))];
}

/** The projects that a saved filter means, by themselves or by their folders; null when it asks for none. */
export function getFilteredProjectIds(store: Store, filter: TaskFilter) {
  const groups = getGroups(filter, TASK_FILTERS_FIELDS.projects);
  if (!groups) return null;
  const getProjectsIn = (folderIds: Id[]) =>
    getAllItems(store)
      .filter(({ parentItemId }) => parentItemId && folderIds.includes(parentItemId))
      .flatMap(({ project }) => project ?? []);
  return groups.or.flatMap(({ field, value }) => {
    if (field === 'id') return value;
    return field === 'folder_id' ? getProjectsIn(value) : [];
  });
}
