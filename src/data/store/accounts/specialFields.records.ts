import * as organisationApi from '@/data/api/organisation';
import { fetcher, modifier, type RequestContext, refetchable, selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import type { CustomValue, Id, SpecialField } from '@/data/model/server';
import { idsOf } from '../idLists';

interface OfField {
  subscriptionId: Id;
  specialFieldId: Id;
}
type NewField = Parameters<typeof organisationApi.specialFields.create>[1];
type FieldChange = Omit<Parameters<typeof organisationApi.specialFields.update>[1], 'isVisible'>;

/** Takes a custom field out of the active ones; a changed one goes to their end. */
function replaceField({ collections }: Store, subscriptionId: Id, fieldId: Id, changed?: SpecialField) {
  const organisations = collections.get('subscriptions');
  const organisation = organisations.getEntity(subscriptionId);
  if (!organisation) return;
  const others = organisation.customFields.filter(({ id }) => id !== fieldId);
  organisations.setEntity({ id: subscriptionId, customFields: changed ? [...others, changed] : others });
}

export const selectArchivedSpecialFields = selector(({ store }) => ({
  archivedSpecialFields: store.collections
    .get('archivedSpecialFields')
    .getEntities(store.root.getEntity().archivedSpecialFieldsIds),
}));

export const createSpecialField = modifier({
  requestName: 'createSpecialField',
  modify: ({ clients, param }: RequestContext<NewField>) =>
    organisationApi.specialFields.create(clients.restClient, param),
  onSuccess: ({ store, param, response }) =>
    response && replaceField(store, param.subscriptionId, response.result.id, response.result),
});

export const updateSpecialField = modifier({
  requestName: 'updateSpecialField',
  modify: ({ clients, param }: RequestContext<FieldChange>) =>
    organisationApi.specialFields.update(clients.restClient, param),
  onSuccess: ({ store, param, response }) =>
    response && replaceField(store, param.subscriptionId, param.specialFieldId, response.result),
});

export const archiveSpecialField = modifier({
  requestName: 'archiveSpecialField',
  modify: ({ clients, param }: RequestContext<OfField>) =>
    organisationApi.specialFields.update(clients.restClient, { ...param, isVisible: false }),
  onSuccess: ({ store, param }) => replaceField(store, param.subscriptionId, param.specialFieldId),
});

export const unarchiveSpecialField = modifier({
  requestName: 'unarchiveSpecialField',
  modify: ({ clients, param }: RequestContext<OfField>) =>
    organisationApi.specialFields.update(clients.restClient, { ...param, isVisible: true }),
  onSuccess: ({ store, param, response }) => {
    if (!response) return;
    replaceField(store, param.subscriptionId, param.specialFieldId, response.result);
    store.root.removeEntityArray('archivedSpecialFieldsIds', [param.specialFieldId]);
  },
});

export const deleteSpecialField = modifier({
  requestName: 'deleteSpecialField',
  modify: ({ clients, param }: RequestContext<OfField>) =>
    organisationApi.specialFields.delete(clients.restClient, param),
  onSuccess: ({ store, param }) => {
    replaceField(store, param.subscriptionId, param.specialFieldId);
    store.root.removeEntityArray('archivedSpecialFieldsIds', [param.specialFieldId]);
  },
});

export const fetchArchivedSpecialFields = fetcher({
  requestName: 'fetchArchivedSpecialFields',
  fetch: ({ clients, param }: RequestContext<{ subscriptionId: Id }>) =>
    organisationApi.specialFields.getArchivedCustomFields(clients.restClient, param.subscriptionId),
  onSuccess: ({ store, response: { result: fields } }) => {
    store.collections.get('archivedSpecialFields').setEntities(fields);
    store.root.setEntity({ archivedSpecialFieldsIds: idsOf(fields) });
  },
});

type ValuesOwner = organisationApi.SpecialFieldOwner & {
  /** The id in the account of the member whom `member` names as projects do. */
  accountMember?: Id;
  /** On the page behind a public link, which keeps the values itself. */
  isPublic?: boolean;
};

function setSpecialFieldValues({ collections }: Store, owner: ValuesOwner, values: CustomValue[]) {
  const { member, accountMember, project, task, timelog, timelogTask } = owner;
  const subscriptionCustomValues = values;
  if (member && accountMember) {
    collections.get('members').setEntity({ id: accountMember, subscriptionCustomValues });
  }
  if (project) collections.get('projects').setEntity({ id: project, subscriptionCustomValues });
  if (task) collections.get('tasks').setEntity({ id: task, subscriptionCustomValues });
  const timelogs = collections.get('taskTimelogs');
  if (timelog) timelogs.setEntity({ id: timelog, subscriptionCustomValues });
  if (!timelogTask) return;
  for (const id of new Set(values.map((value) => value.timelog))) {
    const ofTimelog = values.filter((value) => value.timelog === id);
    if (id) timelogs.setEntity({ id, subscriptionCustomValues: ofTimelog });
  }
}

export const fetchSpecialFieldValues = refetchable({
  requestName: 'fetchSpecialFieldValues',
  fetch: ({ clients, param }: RequestContext<ValuesOwner>) =>
    organisationApi.getSpecialFieldValues(clients.restClient, param),
  onSuccess: ({ store, param, response }) => {
    if (!param.isPublic) setSpecialFieldValues(store, param, response.result);
  },
});
