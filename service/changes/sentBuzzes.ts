import type * as Server from '@/data/model/server';
import { fullName } from '../answers/people';
import { primaryEmail } from '../answers/user';
import { instant, newId, type State, type User } from '../state';

/** Keeps what somebody has written to others among their sent buzzes. */
export const sentBuzz = (
  state: State,
  user: User,
  receivers: User[],
  given: Partial<Server.SentBuzz> & { buzzType: string },
): Server.SentBuzz => {
  const sent: Server.SentBuzz = {
    id: newId(state, 'sentbuzz'),
    createdAt: instant(state),
    details: '',
    description: '',
    project: null,
    tasklist: null,
    task: null,
    toUsers: receivers.map((receiver) => ({
      id: receiver.id,
      account: receiver.account,
      userMember: receiver.member,
      email: primaryEmail(receiver).email,
      name: fullName(receiver),
      firstName: receiver.firstName,
      lastName: receiver.lastName,
      avatarUrl: receiver.profile.avatarUrl,
    })),
    ...given,
  };
  user.sentBuzzes.unshift(sent);
  return sent;
};
