import type * as Server from '@/data/model/server';
import { relatedUser } from '../answers/people';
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
      ...relatedUser(receiver),
      avatarUrl: receiver.profile.avatarUrl,
    })),
    ...given,
  };
  user.sentBuzzes.unshift(sent);
  return sent;
};
