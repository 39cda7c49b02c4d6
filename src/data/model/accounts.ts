import type { WorkCalendar } from './calendar';
import { defineCollection } from './collection';
import type * as Server from './server';

/** A workspace. Only its id is known until the workspace is loaded. */
export interface Account
  extends Partial<Pick<Server.Account, 'name' | 'createdById' | 'profileType' | 'offDays' | 'settings'>> {
  id: Server.Id;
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
});
