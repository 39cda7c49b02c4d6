import type { UserWorkHours } from '../time';
import type { Calendar } from './calendar';
import { defineCollection } from './collection';
import type * as Server from './server';
import { without } from './without';

/** When a person works, as the store keeps it for the user, for members and for the users behind them. */
export interface PersonalCalendar {
  calendar?: Calendar;
  offDays?: Server.OffPeriod[];
  offDaysIds?: Server.Id[];
  workHours?: UserWorkHours;
}
interface RelatedUser extends Omit<Server.RelatedUser, keyof PersonalCalendar>, PersonalCalendar {}

type Lists = keyof typeof blank;
const blank = { tags: [], badges: [], customValues: [], subscriptionCustomValues: [] };

/** A member of an account or of a project; what only account members have may be missing. */
export interface Member
  extends Omit<Server.MemberCore, 'relatedUser'>,
    Partial<Omit<Server.Member, keyof Server.MemberCore | keyof PersonalCalendar | Lists>>,
    Required<Pick<Server.Member, Lists>>,
    PersonalCalendar {
  relatedUser?: RelatedUser | null;
  /** The tasks shown in the member's agenda. */
  calendarTaskIds?: Server.Id[];
}

/** They belong to a project, not to the member. */
const trim = without(['permission', 'profileType', 'assignedByDefault', 'assignedTasks']);

interface IncomingFields {
  permission: unknown;
  profileType: unknown;
  assignedByDefault: unknown;
  assignedTasks: unknown;
  calendar: Server.Calendar;
  relatedUser: Server.RelatedUser | RelatedUser | null;
}

export const membersDef = defineCollection<Member, IncomingFields>()({
  key: 'members',
  idKey: 'id',
  entitySetter: (member) => trim(member) as Member,
  blank,
});

export const MEMBERS_INPUTS_LENGTHS = {
  MEMBER_FIRSTNAME_INPUT_LENGTH: 30,
  MEMBER_LASTNAME_INPUT_LENGTH: 30,
  EMAIL_INPUT_LENGTH: 254,
  PHONE_NUMBER: 20,
  COMPANY: 50,
  JOB: 50,
  HOME_TOWN: 50,
  INDUSTRY: 50,
} as const;

export const MEMBER_NAME_LENGTH =
  MEMBERS_INPUTS_LENGTHS.MEMBER_FIRSTNAME_INPUT_LENGTH + MEMBERS_INPUTS_LENGTHS.MEMBER_LASTNAME_INPUT_LENGTH;
