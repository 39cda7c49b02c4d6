import * as taskTimelogsApi from '@/data/api/taskTimelogs';
import { modifier, type RequestContext } from '@/data/manager/records';
import type { Id } from '@/data/model/server';
import type { DispatchedTime, VentilatedTime } from '@/data/rules/dispatch';
import { getTimeslotDateFromDate } from '@/data/time';
import { updateMemberTasksTimelogs } from '../accounts/memberTimelogs';
import { idsOf } from '../idLists';
import { onDispatchTimelogs, onVentilateTimelogs, type Spread } from './dispatch';
import { checkTime, type OfMemberTime, refreshOccupancy } from './memberTimelogs';
import { planQueue, settleTask } from './settleTask';
import { isTemporaryId } from './temporaryIds';

type Dispatch = Spread &
  ((DispatchedTime & { isVentilation?: false }) | (VentilatedTime & { isVentilation: true }));

export const dispatchTimelog = modifier({
  requestName: 'dispatchTimelog',
  isOptimistic: true,
  queue: planQueue,
  getParam: checkTime<Dispatch>,
  modify: async ({ clients, param }: RequestContext<Dispatch>) => {
    const { projectId, taskId, memberId, isBlockRequest, ...time } = param;
    if (isBlockRequest) return undefined;
    return taskTimelogsApi.dispatchTaskMemberTimelog(clients.restClient, projectId, taskId, memberId, {
      ...time,
      timelogId: time.timelogId && isTemporaryId(time.timelogId) ? undefined : time.timelogId,
      estimatedWeekDayJs: undefined,
      achievedWeekDayJs: undefined,
    });
  },
  onSuccess: ({ store, response, param }) => {
    if (param.isVentilation) onVentilateTimelogs({ store, param, response });
    else onDispatchTimelogs({ store, param, response });
    refreshOccupancy(store, param.memberId, response);
  },
});

/** An agenda is open under the member's id in the account, where there is one. */
type AgendaDispatch = Dispatch & { accountMemberId?: Id };

export const dispatchTimelogAndUpdateCalendar = modifier({
  requestName: 'dispatchTimelogAndUpdateCalendar',
  isOptimistic: true,
  queue: planQueue,
  getParam: checkTime<AgendaDispatch>,
  modify: (context: RequestContext<AgendaDispatch>) => dispatchTimelog.modify(context),
  onSuccess: (context) => {
    const { taskId, memberId, accountMemberId = memberId } = context.param;
    dispatchTimelog.onSuccess?.(context);
    context.store.collections.get('members').updateEntityArray(accountMemberId, 'calendarTaskIds', [taskId]);
  },
});

interface TimelogMove extends OfMemberTime {
  moveFrom: { day: Date };
  moveTo: { day: Date };
}

export const moveTimelog = modifier({
  requestName: 'moveTimelog',
  modify: ({ clients, param }: RequestContext<TimelogMove>) => {
    const { projectId, taskId, memberId, moveFrom, moveTo } = param;
    const from = getTimeslotDateFromDate(moveFrom.day);
    const to = getTimeslotDateFromDate(moveTo.day);
    return taskTimelogsApi.moveTaskTimelog(clients.restClient, projectId, taskId, memberId, from, to);
  },
  onSuccess: ({ store, response, param: { taskId, memberId } }) => {
    if (!response) return;
    const tasks = response.impactedItems?.tasks ?? [];
    updateMemberTasksTimelogs(store, memberId, tasks, response.result);
    store.collections.get('members').updateEntityArray(memberId, 'calendarTaskIds', idsOf(tasks));
    for (const id of new Set([taskId, ...idsOf(tasks)])) settleTask(store, id);
  },
});
