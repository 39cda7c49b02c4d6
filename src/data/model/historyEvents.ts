import { defineCollection } from './collection';
import type { Member } from './members';
import type * as Server from './server';

type Told = 'id' | 'who' | 'whatId' | 'description';

/** Events of the service name their author; those made here carry the member, and what their text needs. */
export interface HistoryEvent extends Omit<Server.HistoryEvent, Told> {
  id: Server.Id | number;
  who: string | Partial<Member> | null;
  whatId?: Server.Id;
  description?: string | number | null;
  params?: Record<string, unknown>;
}
export const historyEventDef = defineCollection<HistoryEvent>()({ key: 'historyEvents', idKey: 'id' });
