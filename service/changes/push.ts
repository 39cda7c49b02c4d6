import { randomUUID } from 'node:crypto';
import type { Buzz, State, User } from '../state';

/** Tells the user's devices of a buzz, as far as they listen. */
export const pushBuzz = (state: State, user: User, buzz: Buzz) => {
  for (const { key, send } of state.pushListeners) {
    if (!user.pushKeys.some((known) => known.key === key)) continue;
    const sender = state.users.get(buzz.fromUser ?? '');
    send({
      id: randomUUID(),
      title: sender ? `${sender.firstName} ${sender.lastName}` : 'corvanta',
      body: buzz.title || (buzz.task ?? buzz.project)?.name,
      data: { buzz_id: buzz.id },
    });
  }
};
