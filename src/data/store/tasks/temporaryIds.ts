import type { Id } from '@/data/model/server';
import { randomUUID } from '@/platform/uuid';

/** The id of an entity that the service has yet to create; no path may hold it. */
export const newTemporaryId = (): Id => `temp_${randomUUID()}`;

export const isTemporaryId = (id: Id) => id.startsWith('temp_');
