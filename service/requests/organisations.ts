import type * as Server from '@/data/model/server';
import { ownRecordOf } from '../answers/people';
import { findMember } from '../changes/accountMembers';
import { effectiveOnly } from '../changes/taskMembers';
import { found, malformed, notFound } from '../http/refusals';
import { type Signed, signed } from '../http/requests';
import { readProject, readTask } from '../rights';
import type { Task, Timelog } from '../state';

const taskOf = (ask: Signed, id: Server.Id): Task =>
  readTask(ask, { project: found(ask.state.tasks.get(id)).project, task: id }).task;

const timelogValues = (timelogs: Timelog[]): Server.CustomValue[] =>
  timelogs.flatMap(({ id, customValues }) => customValues.map((value) => ({ ...value, timelog: id })));

/** The values of one thing that the query names. */
const valuesOf = (ask: Signed): Server.CustomValue[] => {
  const { state, user, query } = ask;
  const account = state.accounts.get(user.account)!;
  if (query.project) return readProject(ask, query.project).subscriptionCustomValues;
  if (query.member)
    return ownRecordOf(state, found(findMember(state, account, query.member))).subscriptionCustomValues;
  if (query.task) return taskOf(ask, query.task).customValues;
  if (query.timelog_task && query.timelog_member) {
    const member = effectiveOnly(state, query.timelog_member);
    return timelogValues(
      taskOf(ask, query.timelog_task).timelogs.filter(({ memberId }) => memberId === member),
    );
  }
  if (!query.timelog) throw malformed('the query names nothing');
  for (const task of state.tasks.values()) {
    const timelog = task.timelogs.find(({ id }) => id === query.timelog);
    if (timelog) return taskOf(ask, task.id) && timelog.customValues;
  }
  throw notFound();
};

export const organisationRequests = [
  signed('GET shop/subscriptions/:organisation/custom-values/', (ask) => {
    const id = ask.user.organisations.find((organisation) => organisation === ask.path.organisation);
    const { customFields } = found(ask.state.organisations.get(found(id)));
    const isOurs = ({ customField }: Server.CustomValue) => customFields.some(({ id }) => id === customField);
    return { result: valuesOf(ask).filter(isOurs) };
  }),
];
