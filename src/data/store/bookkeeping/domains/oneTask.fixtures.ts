import { createTimelog } from '../../tasks/timelogs.records';
import type { Domain } from '../histories.fixtures';
import { loadOpenedTasks } from '../openTasks.fixtures';
import { planning } from './planning.fixtures';
import { projectMembers } from './projectMembers.fixtures';
import { taskParts } from './taskParts.fixtures';
import { timelogs } from './timelogs.fixtures';

const joined = [planning, timelogs, taskParts, projectMembers];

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
  load: loadOpenedTasks,
  picture: (store, known) => joined.map(({ picture }) => picture?.(store, known)),
};
