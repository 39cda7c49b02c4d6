/*
 * Answers requests for rewards, badges and sponsorships. A reward is passed to sendBuzz for the
 * receiver and to sentBuzz for the giver, and then advances the giver's own badge. A sponsorship
 * keeps the invited address in the shared state and sends a message to it. Both POST handlers make
 * their checks before the first change, so a refused request leaves the state as it was.
 */
import { BUZZ_TYPE_CODE } from '@/data/model/buzzTypes';
import type * as Server from '@/data/model/server';
import { personAnswer } from '../answers/people';
import { advanceBadge, badgeCatalogue, badgesOf } from '../badges';
import { checkEmail, userOfAddress } from '../changes/accountMembers';
import { sendBuzz } from '../changes/buzzes';
import { sentBuzz } from '../changes/sentBuzzes';
import { needed, oneOf, read, text } from '../http/body';
import { found, wrong } from '../http/refusals';
import { signed } from '../http/requests';
import { texts } from '../http/texts';
import { newId } from '../state';

const THANK_YOU = 'thankyou';

export const rewardRequests = [
  signed('GET shop/rewards/', ({ language }) => ({
    result: [{ id: THANK_YOU, name: texts.thankYou[language] }] satisfies Server.Reward[],
  })),

  signed('POST users/:user/reward/', ({ state, user, path, body, language, origin }) => {
    const receiver = found(state.users.get(path.user));
    const fields = read(body, { reward: oneOf(THANK_YOU), buzz: text, message: text });
    needed(fields.reward, 'reward');
    if (receiver.id === user.id) throw wrong(texts.oneself);
    // The giver is left out here because the two calls below differ in that: sendBuzz gets
    // fromUser added, sentBuzz gets the user itself. Without a message the description is an empty
    // text.
    const buzz = { buzzType: BUZZ_TYPE_CODE.RECEIVED_REWARD, description: fields.message ?? '' };
    sendBuzz(state, [receiver.id], { ...buzz, fromUser: user.id });
    sentBuzz(state, user, [receiver], buzz);
    const badgeIds = advanceBadge(user, 'grateful', language, origin);
    // An answer has a body only if this reward earned a badge; otherwise the handler returns
    // undefined.
    return badgeIds.length > 0 ? { result: null, badgeIds } : undefined;
  }),

  signed('GET shop/badges/', ({ language, origin }) => ({ result: badgeCatalogue(language, origin) })),

  signed('GET me/badges/', ({ user, language }) => ({ result: badgesOf(user, language) })),

  signed('POST me/sponsorships/', ({ state, user, body, send, origin }) => {
    const fields = read(body, { toUser: text, email: text, firstName: text, lastName: text });
    const email = needed(fields.email, 'email').toLowerCase();
    checkEmail(email);
    if (userOfAddress(state, email)) throw wrong(texts.hasAccount);
    if (state.sponsored.has(email)) throw wrong(texts.sponsored);
    state.sponsored.add(email);
    send({ to: email, kind: 'sponsorship', key: '', link: origin });
    const result: Server.Sponsorship = {
      id: newId(state, 'sponsorship'),
      member: null,
      fromUser: personAnswer(user),
      toUser: null,
      status: 0,
      amount: 0,
    };
    return { result };
  }),
];
