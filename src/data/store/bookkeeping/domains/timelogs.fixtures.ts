import type { PeriodType } from '@/data/model/server';
import { emma } from '@/testing/signedIn';
import { dispatchTimelog } from '../../tasks/dispatch.records';
import { createAssignedMember } from '../../tasks/members.records';
import { getMemberTimelogs } from '../../tasks/memberTimelogs';
import { createTimelog, deleteTimelog, updateTimelog, updateTimelogUnit } from '../../tasks/timelogs.records';
import type { Domain } from '../histories.fixtures';
import { chooseOpenedTask, loadOpenedTasks, openTasks, pictureOpenedTasks } from '../openTasks.fixtures';
import type { User } from '../user.fixtures';

const days = ['2024-03-04', '2024-03-05', '2024-03-07', '2024-03-09', '2024-02-29', '2024-03-12'];
const periods: { periodType: PeriodType; periodDate: string }[] = [
  ...days.map((periodDate) => ({ periodType: 'd' as const, periodDate })),
  { periodType: 'w', periodDate: '2024-03-04' },
  { periodType: 'w', periodDate: '2024-03-11' },
  { periodType: 'm', periodDate: '2024-03-01' },
];
const amounts = [4, 7, null, 0, 2];

function chooseMember(user: User) {
  const { task, ofTask } = chooseOpenedTask(user);
  return { ...ofTask, memberId: user.choose(task.assignedMembersIds) };
}

function chooseTimelog(user: User) {
  const ofMember = chooseMember(user);
  const { id, periodType } = user.choose(getMemberTimelogs(user.store, ofMember));
  return { ofTimelog: { ...ofMember, timelogId: id }, isDated: !!periodType };
}

const chooseAmount = ({ choose }: User, isDated: boolean) => ({
  [choose(['estimated', 'achieved', ...(isDated ? [] : ['remaining'])])]: choose(amounts),
});

export const timelogs: Domain = {
  changes: {
    estimate: (user) => user.modify(createTimelog, { ...chooseMember(user), ...chooseAmount(user, false) }),
    addDay: (user) =>
      user.modify(createTimelog, {
        ...chooseMember(user),
        periodType: 'd',
        periodDate: user.choose(days),
      }),
    changeTime: (user) => {
      const { ofTimelog, isDated } = chooseTimelog(user);
      return user.modify(updateTimelog, { ...ofTimelog, ...chooseAmount(user, isDated) });
    },
    deleteTime: (user) => user.modify(deleteTimelog, chooseTimelog(user).ofTimelog),
    spread: (user) =>
      user.modify(dispatchTimelog, {
        ...chooseMember(user),
        ...user.choose(periods),
        ...chooseAmount(user, true),
      }),
    removePeriod: (user) =>
      user.modify(dispatchTimelog, {
        ...chooseMember(user),
        ...user.choose(periods),
        ...{ estimated: null, achieved: null },
      }),
    switchUnit: (user) =>
      user.modify(updateTimelogUnit, {
        ...chooseMember(user),
        unit: user.choose(['h', 'd'] as const),
      }),
  },
  furnish: async (app, { house, todo, paint, hang }) => {
    const unplanned = todo.tasks![0]!;
    await openTasks(app, house.id, [paint, hang, unplanned]);
    const ofUnplanned = { projectId: house.id, taskId: unplanned.id };
    await app.modify(createAssignedMember, { ...ofUnplanned, memberId: emma.member });
  },
  load: loadOpenedTasks,
  picture: pictureOpenedTasks((task, { collections }) =>
    collections
      .get('taskTimelogs')
      .getEntities(task.timelogsIds)
      .map(({ memberId, periodDate, unit, estimated, achieved, remaining, total }) =>
        [memberId, periodDate, unit, estimated, achieved, remaining, total].join('/'),
      )
      .sort(),
  ),
};
