import { type WorkCalendar, withWorkHours } from './calendar';
import { defineCollection } from './collection';
import type * as Server from './server';

/** A workspace. Only its id is known until the workspace is loaded. */
export interface Account {
  id: Server.Id;
  name?: string;
  createdById?: Server.Id;
  profileType?: Server.Level;
  offDays?: Server.Day[];
  settings?: Server.AccountSettings;
  calendar?: WorkCalendar | null;
  membersIds?: Server.Id[];
  /** The members named in its permission groups. */
  memberIds?: Server.Id[];
  permissions?: { memberId: Server.Id; profileType: Server.Level }[];
  membersCustomFields?: Server.AccountField[];
  membershipsIds?: Server.Id[];
  sponsorshipsIds?: Server.Id[];
  tagsIds?: Server.Id[];
  buzzSettings?: Server.BuzzSetting[];
}

export const accountsDef = defineCollection<Account, { calendar: Server.Calendar | null }>()({
  key: 'accounts',
  idKey: 'id',
  entitySetter: (account) => withWorkHours(account) as Account,
});

/** What an exported calendar may hold, as the service spells it. */
export const EXPORT_ACCOUNT_CALENDAR_KEYS = {
  WITH_MEMBERS: 'with_members',
  WITH_REMINDER: 'with_reminder',
  WITH_ACTIONS: 'with_actions',
  WITH_LABELS: 'with_labels',
  WITH_COMMENTS: 'with_comments',
  WITH_ATTACHMENTS: 'with_attachements',
} as const;

/** A smart tag, which groups members of the account. */
export type Tag = Server.Named;
export const tagsDef = defineCollection<Tag>()({ key: 'tags', idKey: 'id' });
export const TAG_INPUT_LENGTH = 50;
