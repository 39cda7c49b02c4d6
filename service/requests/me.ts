import { MEMBERS_INPUTS_LENGTHS } from '@/data/model/members';
import { pendingMembershipsCount, unseenBuzzCount } from '../answers/accounts';
import { primaryEmail, userAnswer } from '../answers/user';
import { changeWeekday } from '../changes/calendars';
import { addOffPeriod, changeOffPeriod, removeOffPeriod } from '../changes/offPeriods';
import { deleteUser } from '../changes/users';
import { flag, list, name, orNull, read, text } from '../http/body';
import { wrong } from '../http/refusals';
import { signed } from '../http/requests';
import { texts } from '../http/texts';
import { sendLink, spendKey } from '../mails';

const { MEMBER_FIRSTNAME_INPUT_LENGTH, MEMBER_LASTNAME_INPUT_LENGTH } = MEMBERS_INPUTS_LENGTHS;

export const userRequests = [
  signed('PATCH me/', ({ state, user, body }) => {
    const names = read(body, {
      firstName: name(MEMBER_FIRSTNAME_INPUT_LENGTH),
      lastName: name(MEMBER_LASTNAME_INPUT_LENGTH),
    });
    Object.assign(user, names);
    return { result: userAnswer(state, user) };
  }),

  signed('DELETE me/', (ask) => {
    const { state, user, body } = ask;
    const { key } = read(body, { key: text });
    if (key === undefined) {
      sendLink(ask, { kind: 'deleteAccount', user: user.id, email: primaryEmail(user).email });
      return undefined;
    }
    if (state.keys.get(key)?.user !== user.id || !spendKey(state, 'deleteAccount', key)) {
      throw wrong(texts.usedKey);
    }
    deleteUser(state, user);
    return undefined;
  }),

  signed('PATCH me/profile/', ({ user, body }) => {
    const fields = read(body, {
      description: text,
      company: text,
      homeTown: text,
      industry: text,
      position: text,
      languages: list(text),
      avatarUrl: orNull(text),
      sendBuzzEmails: flag,
    });
    Object.assign(user.profile, fields);
    return { result: user.profile };
  }),

  signed('POST me/survey/', ({ state, user, body }) => {
    const { allowMarketingCampaigns } = read(body, { allowMarketingCampaigns: flag });
    if (allowMarketingCampaigns !== undefined) {
      user.preferences.allowMarketingCampaigns = allowMarketingCampaigns;
    }
    user.showSurvey = false;
    return { result: userAnswer(state, user) };
  }),

  signed('PATCH me/activity/', () => undefined),

  signed('GET me/workspace/count/', ({ state, user }) => ({
    result: {
      unseenBuzzCount: unseenBuzzCount(user),
      pendingMembershipsCount: pendingMembershipsCount(state, user),
      itemsCount: user.items.flatMap((id) => [id, ...state.items.get(id)!.children]).length,
    },
  })),

  signed('PATCH me/calendar/:weekday/', ({ state, user, path, body }) => ({
    result: changeWeekday(state.members.get(user.member)!, path.weekday, body),
  })),

  signed('POST me/calendar/timeblocks/', ({ state, user, body }) => ({
    result: addOffPeriod(state, state.members.get(user.member)!, body),
  })),

  signed('PATCH me/calendar/timeblocks/:offDay/', ({ state, user, path, body }) => ({
    result: changeOffPeriod(state, state.members.get(user.member)!, path.offDay, body),
  })),

  signed('DELETE me/calendar/timeblocks/:offDay/', ({ state, user, path }) => {
    removeOffPeriod(state, state.members.get(user.member)!, path.offDay);
    return undefined;
  }),
];
