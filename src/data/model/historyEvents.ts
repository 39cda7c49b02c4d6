import { defineCollection } from './collection';
import type { Member } from './members';
import type * as Server from './server';

/** Events of the service name their author; those made here carry the member. */
export interface HistoryEvent extends Omit<Server.HistoryEvent, 'id' | 'who'> {
  id: Server.Id | number;
  who: string | Partial<Member> | null;
}
export const historyEventDef = defineCollection<HistoryEvent>()({ key: 'historyEvents', idKey: 'id' });
