import type * as Server from '@/data/model/server';
import type { State, User } from '../state';

const TERMS_OF: Server.Day = '2024-05-25';

const emailAnswer = (user: User, id: Server.Id | null): Server.EmailAddress | null => {
  const address = user.emailAddresses.find((candidate) => candidate.id === id);
  return address ? { ...address, primaryEmail: address.primary } : null;
};

export const primaryEmail = (user: User) => user.emailAddresses.find((address) => address.primary)!;

export const preferencesAnswer = (user: User): Server.Preferences => ({
  ...user.preferences,
  emailPro: emailAnswer(user, user.preferences.emailPro),
  emailPerso: emailAnswer(user, user.preferences.emailPerso),
});

const isMissingMfa = (state: State, user: User) =>
  user.organisations.some((id) => state.organisations.get(id)?.customSettings.makeMfaMandatory) &&
  !user.devices.some((device) => device.isVerified);

export const userAnswer = (state: State, user: User): Server.User => {
  const { calendar, offDays } = state.members.get(user.member)!;
  const accepted = user.acceptedTos;
  return {
    id: user.id,
    email: primaryEmail(user).email,
    firstName: user.firstName,
    lastName: user.lastName,
    accountId: user.account,
    emailAddresses: user.emailAddresses.map((address) => ({ ...address, primaryEmail: address.primary })),
    profile: user.profile,
    preferences: preferencesAnswer(user),
    calendar,
    offDays,
    missingMfa: isMissingMfa(state, user),
    showSurvey: user.showSurvey,
    isSocialRegister: user.isSocialRegister,
    tosList: {
      lastTos: { date: TERMS_OF, isLatest: true },
      lastUserTos: accepted === null ? null : { date: TERMS_OF, isLatest: accepted >= TERMS_OF },
    },
    mySubscriptions: user.organisations.map((id) => {
      const organisation = state.organisations.get(id)!;
      return {
        ...organisation,
        customFields: organisation.customFields.filter(({ isVisible }) => isVisible),
      };
    }),
  };
};
