import type { Store } from '@/data/manager/storeTypes';
import { createTimelog } from '../../tasks/timelogs.records';
import type { Domain } from '../histories.fixtures';
import { getListedTasks, loadOpenedTasks, open } from '../openTasks.fixtures';
import { planning } from './planning.fixtures';
import { projectMembers } from './projectMembers.fixtures';
import { taskParts } from './taskParts.fixtures';
import { timelogs } from './timelogs.fixtures';

const joined = [planning, timelogs, taskParts, projectMembers];

/** The answer to a plan tells all days of a task, also of one that was never opened. A fresh row has only two. */
const getBeyondRows = (store: Store) =>
  getListedTasks(store).filter(({ timelogsIds }) => {
    const known = store.collections.get('taskTimelogs').getEntities(timelogsIds);
    return known.filter(({ periodDate }) => periodDate).length > 2;
  });

/** Plans, time, comments, actions and members meet on the few tasks that the user has opened. */
export const oneTask: Domain = {
  shared: projectMembers.shared,
  changes: Object.assign({}, ...joined.map(({ changes }) => changes)),
  furnish: async (app, parts) => {
    for (const { furnish } of joined) await furnish?.(app, parts);
    // A third day, which a list doesn't tell: it knows the first and the last.
    const ofAnna = { projectId: parts.house.id, taskId: parts.hang.id, memberId: parts.anna.id };
    await app.modify(createTimelog, { ...ofAnna, periodType: 'd', periodDate: '2024-03-08', estimated: 4 });
  },
  load: (app, known) => Promise.all([loadOpenedTasks(app, known), open(app, getBeyondRows(known))]),
  picture: (store, known) => joined.map(({ picture }) => picture?.(store, known)),
};
