import type * as Server from '@/data/model/server';
import { addUser } from '../make';
import type { Organisation, State, User } from '../state';
import { daysOf } from './days';
import { addPicture } from './files';
import { addOrganisation } from './organisations';
import type { SeedSettings } from './seed';

const TIDEWELL = 'Tidewell Studio';

type Row = [
  firstName: string,
  lastName: string,
  position: string,
  color: Server.Color | null,
  place?: string,
];

const rows = {
  emma: ['Emma', 'Hart', 'Project lead', 'EA006B'],
  tom: ['Tom', 'Okafor', 'Architect', '0056FF'],
  luc: ['Luc', 'Moreau', 'Architecte paysagiste', '00B371'],
  priya: ['Priya', 'Nair', 'Structural engineer', 'B900FF'],
  nina: ['Nina', 'Brandt', 'Trainee', 'FF6A00'],
  sam: ['Sam', 'Osei', 'Head of buildings', '002348', 'harbour'],
  joe: ['Joe', 'Abara', 'Site manager', null],
  grace: ['Grace', "O'Neill", 'Quantity surveyor', '89AFC0'],
  elodie: ['Élodie', 'Martin', 'Interior architect', 'FF4BD0'],
  sofia: ['Sofia', 'Lind', 'Communications', '7662EA'],
  jonas: ['Jonas', 'Petersen', 'Materials researcher', 'A1705E'],
  hannah: ['Hannah', 'Weiss', 'Architect', '16A9B6'],
  marcus: ['Marcus', 'Bell', 'Site manager', 'E49209'],
  yusuf: ['Yusuf', 'Demir', 'Building services engineer', '19950C'],
  clara: ['Clara', 'Jensen', 'Office manager', 'B70018'],
  oliver: ['Oliver', 'Grant', 'Model maker', null],
  victor: ['Victor', 'Lang', 'Acoustics consultant', '666261', 'langacoustics'],
  ines: ['Inês', 'Carvalho', 'Landscape architect', '33CCFF', 'northfield'],
  peter: ['Peter', 'Novak', 'Structural engineer', '62003C', 'novakpartners'],
} satisfies Record<string, Row>;

export type Users = Record<keyof typeof rows, User>;

const plain = (text: string) =>
  text
    .normalize('NFD')
    .replace(/[^a-z]/gi, '')
    .toLowerCase();

const addPerson = (state: State, row: Row, password: string) => {
  const [firstName, lastName, position, color, place = 'tidewell'] = row;
  const address = `${plain(firstName)}.${plain(lastName)}`;
  const user = addUser(state, { firstName, lastName, email: `${address}@${place}.example`, password });
  user.profile.position = position;
  user.profile.company = place === 'tidewell' ? TIDEWELL : '';
  if (color) user.profile.avatarUrl = addPicture(state, address, 'portrait', color);
  return user;
};

/** Everybody who can sign in. */
export const addUsers = (state: State, { password, otpSecret }: SeedSettings): Users => {
  const users = Object.fromEntries(
    Object.entries<Row>(rows).map(([key, row]) => [key, addPerson(state, row, password)]),
  ) as Users;
  const { luc, priya, nina, sam, joe } = users;

  luc.preferences.uiLanguage = 'fr';
  luc.preferences.uiDateFormat = 'FR';
  nina.emailAddresses[0]!.verified = false;
  joe.showSurvey = true;
  const { ago } = daysOf(state);
  priya.devices.push({
    id: 'device-1',
    name: 'Phone',
    dateJoined: ago(200),
    lastSession: ago(1),
    isVerified: true,
    secret: otpSecret,
  });

  const studio = addOrganisation(state);
  const harbour = addOrganisation(state, { makeMfaMandatory: true });
  const join = (user: User, organisation: Organisation) => {
    user.organisations.push(organisation.id);
    organisation.accounts.push({ id: user.account, name: state.accounts.get(user.account)!.name });
  };
  for (const user of Object.values(users)) if (user.profile.company === TIDEWELL) join(user, studio);
  join(sam, harbour);
  return users;
};
