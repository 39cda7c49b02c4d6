import type * as Server from '@/data/model/server';
import {
  type Account,
  instant,
  type Member,
  newId,
  type State,
  type User,
  type UserConnector,
} from '../state';

/** Everybody's dashboard has one widget of each kind. */
const WIDGET_COLORS = {
  ...{ today: 'EA006B', late: 'FF6A00', thisWeek: '0056FF', important: 'FFCA00' },
  ...{ toPlan: '89AFC0', waitingForOthers: 'B900FF', givenToOthers: '00E38F', myActions: '002348' },
};

const OFFICE_HOURS = [
  { offset: 34, length: 16 },
  { offset: 54, length: 16 },
];
const WEEKDAYS: Server.Weekday[] = [0, 1, 2, 3, 4, 5, 6];

/** Monday to Friday from 8:30 to 12:30 and from 13:30 to 17:30, unless told which days are worked. */
export const aCalendar = (worked: Server.Weekday[] = [0, 1, 2, 3, 4]): Server.Calendar => ({
  name: '',
  isTemplate: false,
  days: WEEKDAYS.map((weekday) => ({
    weekday,
    timeblocks: worked.includes(weekday) ? OFFICE_HOURS.map((block) => ({ ...block })) : [],
  })),
});

export const noPricing = (): Server.Pricing => ({
  cost: null,
  revenue: null,
  fixedCost: null,
  fixedRevenue: null,
});

/** An outside service that a user has just let in. */
export const aConnector = (given: Partial<UserConnector> = {}): UserConnector => ({
  userPlanning: false,
  syncStatus: null,
  projects: [],
  externalResources: [],
  ...given,
});

export const addMember = (
  state: State,
  account: Account,
  given: Partial<Member> & { name: string },
): Member => {
  const member: Member = {
    id: newId(state, 'member'),
    account: account.id,
    user: null,
    email: null,
    avatarUrl: null,
    description: '',
    phoneNumber: '',
    company: '',
    job: '',
    homeTown: '',
    industry: '',
    level: 0,
    tags: [],
    pricing: noPricing(),
    customValues: [],
    subscriptionCustomValues: [],
    calendar: aCalendar(),
    offDays: [],
    ...given,
  };
  state.members.set(member.id, member);
  account.members.push(member.id);
  return member;
};

export type GivenUser = Partial<Omit<User, 'emailAddresses'>> & {
  firstName: string;
  lastName: string;
  email: string;
  verified?: boolean;
  password: string;
};

/** A user with the own account and the own member in it. */
export const addUser = (state: State, { email, verified = true, ...given }: GivenUser): User => {
  const id = given.id ?? newId(state, 'user');
  const name = `${given.firstName} ${given.lastName}`;
  const account: Account = {
    id: given.account ?? newId(state, 'account'),
    name,
    owner: id,
    members: [],
    calendar: aCalendar(),
    offDays: [],
    settings: { assignTaskCreator: false },
    tags: [],
    customFields: [],
    taskFilters: [],
  };
  state.accounts.set(account.id, account);
  const member = addMember(state, account, {
    id: given.member ?? newId(state, 'member'),
    name,
    email,
    user: id,
    level: 4,
  });
  const user: User = {
    id,
    account: account.id,
    member: member.id,
    emailAddresses: [{ id: newId(state, 'email'), email, primary: true, verified }],
    profile: {
      description: '',
      company: '',
      homeTown: '',
      industry: '',
      position: '',
      languages: [],
      avatarUrl: null,
      sendBuzzEmails: true,
    },
    preferences: {
      uiLanguage: 'en',
      uiDateFormat: 'GB',
      allowMarketingCampaigns: false,
      allowSoundBuzzNotification: true,
      showTimelogPricing: false,
      projectColors: [],
      emailPro: null,
      emailPerso: null,
      localStorageData: {},
    },
    organisations: [],
    acceptedTos: instant(state).slice(0, 10),
    showSurvey: false,
    isSocialRegister: false,
    devices: [],
    pushKeys: [],
    items: [],
    buzzes: [],
    buzzFilters: [],
    sentBuzzFilters: [],
    sentBuzzes: [],
    badges: {},
    connectors: {},
    personalWidgets: Object.entries(WIDGET_COLORS).map(([kind, color]) => ({
      id: `widget-${kind}`,
      kind,
      color,
    })),
    customWidgets: [],
    ...given,
  };
  state.users.set(id, user);
  return user;
};
