import { test } from 'vitest';
import { checkExchange, type Exchange, modifying } from '../exchanges.fixtures';
import { syncTaskWithConnector, unSyncTaskWithConnector } from './connectors.records';

// biome-ignore format: a table
test.each<Exchange>([
  ['POST projects/p/tasks/t/connectors/ {"provider":"c"}', modifying(syncTaskWithConnector, { projectId: 'p', taskId: 't', providerId: 'c' })],
  ['DELETE projects/p/tasks/t/connectors/x/', modifying(unSyncTaskWithConnector, { projectId: 'p', taskId: 't', externalTaskId: 'x' })],
])('%s is sent, and its answer taken', checkExchange);
