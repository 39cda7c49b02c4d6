import type { Id } from '@/data/model/server';
import { randomUUID } from '@/platform/uuid';

const MARK = 'temp_';

/** The id of an entity that the service has yet to create; no path may hold it. */
export const newTemporaryId = (): Id => `${MARK}${randomUUID()}`;

export const isTemporaryId = (id: Id) => id.startsWith(MARK);
