/*
 * Lists, creates, changes and removes the members of an account, ties tags to them, and pages
 * through their tasks and timelogs. Calls about one member build on accountMemberPath, while those
 * about several start at the account and send the ids in the body. The two paged calls take their
 * client inside the request object, together with the url filters, and accept an abort signal as a
 * second argument.
 */
import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type { PageRequest } from '@/data/manager/requestAllPages';
import type * as Server from '@/data/model/server';
import { type CustomFieldChange, pick } from './body';
import { filterQuery, type QueryValues } from './query';
import { ACCOUNTS_URL } from './segments';
import { accountMemberPath } from './sharedPaths';

interface OfMember {
  accountId: Server.Id;
  memberId: Server.Id;
}

export const getAccountMembers = (rest: RestClient, accountId: Server.Id) =>
  rest.request<Server.Envelope<Server.Member[]>>({ url: path(ACCOUNTS_URL, value(accountId), 'members') });

interface NewAccountMember {
  accountId: Server.Id;
  memberName: string;
  memberDescription?: string;
  memberEmail?: string;
  tagId?: Server.Id;
}
/**
 * Renames the caller's names to those of the request: memberName goes out as name, and tagId as
 * tag.
 */
export const postAccountMember = (
  rest: RestClient,
  { accountId, memberName, memberDescription, memberEmail, tagId }: NewAccountMember,
) =>
  rest.request<Server.Envelope<Server.Member>>({
    url: path(ACCOUNTS_URL, value(accountId), 'members'),
    method: 'POST',
    body: { name: memberName, email: memberEmail, description: memberDescription, tag: tagId },
  });

/**
 * The names that a patch may send. The list serves twice: MemberField is derived from it for the
 * type check, and pick reads it at run time. A new field has to be added here, or
 * patchAccountMember drops it.
 */
const memberFields = [
  'name',
  'description',
  'email',
  'avatarUrl',
  'phoneNumber',
  'company',
  'job',
  'homeTown',
  'industry',
  'customField',
  'customValues',
  'cost',
  'revenue',
  'fixedCost',
  'fixedRevenue',
] as const;
/**
 * The union of the literal names above; without "as const" it would widen to string.
 */
type MemberField = (typeof memberFields)[number];
/** An amount may go out as it was typed, "12.5"; null takes it away. */
export type MemberAmounts = Record<keyof Server.Pricing, number | string | null>;
/**
 * The keys of Server.Pricing and the custom field pair are taken out of Member, then come back
 * through MemberAmounts and CustomFieldChange with the looser types that a change needs. Partial
 * makes all of them optional.
 */
type MemberPatchFields = Partial<
  Pick<Server.Member, Exclude<MemberField, keyof Server.Pricing | 'customField' | 'customValues'>> &
    MemberAmounts &
    CustomFieldChange
>;
/**
 * The ids are split off for the address and the rest passes through pick. With only job given, the
 * result has that job and undefined for the other fourteen names. A null is kept as null, so
 * clearing an amount differs from leaving it out.
 */
export const patchAccountMember = (
  rest: RestClient,
  { accountId, memberId, ...fields }: OfMember & MemberPatchFields,
) =>
  rest.request<Server.Envelope<Server.Member>>({
    url: accountMemberPath(accountId, memberId),
    method: 'PATCH',
    body: pick(fields, memberFields),
  });

export const deleteAccountMember = (rest: RestClient, { accountId, memberId }: OfMember) =>
  rest.request<void>({
    url: accountMemberPath(accountId, memberId),
    method: 'DELETE',
  });

/** Takes a tag of the account, or the name of a new one. */
export const postMemberTag = (
  rest: RestClient,
  { accountId, memberId, tagId, tagName }: OfMember & { tagId?: Server.Id; tagName?: string },
) =>
  rest.request<Server.Envelope<Server.Member & { tags: Server.Named[] }>>({
    url: path(accountMemberPath(accountId, memberId), 'tags'),
    method: 'POST',
    body: { tag: tagId, name: tagName },
  });

/**
 * Takes the tag off this member by way of the member's path; smartTags.delete works on the
 * account's tag itself. The answer is the member, so the caller can use it in place of the old
 * record.
 */
export const deleteMemberTag = (
  rest: RestClient,
  { accountId, memberId, tagId }: OfMember & { tagId: Server.Id },
) =>
  rest.request<Server.Envelope<Server.Member>>({
    url: path(accountMemberPath(accountId, memberId), 'tags', value(tagId)),
    method: 'DELETE',
  });

/** The entries of several members across all projects, page by page. */
interface MembersPageRequest extends PageRequest<QueryValues> {
  accountId: Server.Id;
  memberIds?: readonly Server.Id[];
}

/**
 * Filters travel two ways: urlFilters become the query string, and filters go into the body beside
 * the member ids. It reads by POST to have that body.
 */
export const getAccountMembersTasks = (
  { restClient, accountId, memberIds, filters, urlFilters }: MembersPageRequest & { filters?: object },
  abortSignal?: AbortSignal,
) =>
  restClient.request<Server.Envelope<Server.Page<Server.TaskRow>, Server.TaskMaps>>({
    url: path(ACCOUNTS_URL, value(accountId), 'tasks', 'all'),
    query: filterQuery(urlFilters),
    method: 'POST',
    body: { members: memberIds, filters },
    abortSignal,
  });

/**
 * A dayLength of [32, 32, 32, 32, 32, 0, 0] means eight hours from Monday to Friday: 160 quarter
 * hours, or 40 hours a week.
 */
interface ProjectDayLength {
  id: Server.Id;
  /** Worked quarter hours by weekday, Monday first. */
  dayLength: number[];
}
/**
 * Only one of the two lists is sent. memberIds wins whenever it is given, even if empty, since an
 * empty array is truthy; taskMembers counts only when memberIds is undefined.
 */
export const getAccountMembersTimelogs = (
  {
    restClient,
    accountId,
    memberIds,
    taskMembers,
    urlFilters,
  }: MembersPageRequest & { taskMembers?: readonly Server.Id[] },
  abortSignal?: AbortSignal,
) =>
  restClient.request<
    Server.Envelope<
      Server.Page<Server.ListedTimelog>,
      { projects: ProjectDayLength[]; tasks?: Server.TaskRow[] }
    >
  >({
    url: path(ACCOUNTS_URL, value(accountId), 'timelogs', 'all'),
    query: filterQuery(urlFilters),
    method: 'POST',
    body: memberIds ? { members: memberIds } : { taskMembers },
    abortSignal,
  });
