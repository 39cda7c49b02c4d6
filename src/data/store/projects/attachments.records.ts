import { type ProjectUpload, projectAttachments } from '@/data/api/projectAttachments';
import { fetcher, load, modifier, type RequestContext, selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import { originTypes } from '@/data/model/projectDetails';
import type { Id } from '@/data/model/server';
import { idsOf } from '../idLists';

interface OfProject {
  projectId: Id;
}
interface OfAttachment extends OfProject {
  attachmentId: Id;
}

/** The project's own files, then those of its tasks. */
export const selectProjectAttachments = selector(
  ({ store: { root, collections }, param }: { store: Store; param: OfProject }) => ({
    projectAttachments: [
      ...collections.get('projectAttachments').getEntities(root.getEntity().projectAttachmentsIds),
      ...collections.get('taskAttachments').getEntities(root.getEntity().taskAttachmentsIds),
    ].filter(({ project }) => project === param.projectId),
  }),
);

export const fetchProjectAttachments = fetcher({
  requestName: 'fetchProjectAttachments',
  fetch: ({ clients, param }: RequestContext<OfProject>) =>
    projectAttachments.read(clients.restClient, param.projectId),
  onSuccess: ({ store: { root, collections }, response: { result } }) => {
    const ofTasks = result.filter(({ origin }) => origin === originTypes.TASK);
    const own = result.filter(({ origin }) => origin !== originTypes.TASK);
    collections.get('projectAttachments').setEntities(own);
    collections.get('taskAttachments').setEntities(ofTasks);
    root.setEntity({ projectAttachmentsIds: idsOf(own), taskAttachmentsIds: idsOf(ofTasks) });
  },
});

export const fetchProjectAttachment = load({
  requestName: 'fetchProjectAttachment',
  fetch: ({ clients, param }: RequestContext<OfAttachment>) =>
    projectAttachments.readOne(clients.restClient, param.projectId, param.attachmentId),
});

export const createProjectAttachment = modifier({
  requestName: 'createProjectAttachment',
  isIndependent: true,
  modify: ({ clients, param }: RequestContext<OfProject & ProjectUpload>) =>
    projectAttachments.create(clients.restClient, param.projectId, param),
  onSuccess: ({ store, response }) => {
    const created = [response?.result ?? []].flat();
    store.collections.get('projectAttachments').setEntities(created);
    store.root.updateEntityArray('projectAttachmentsIds', idsOf(created));
  },
});

export const deleteProjectAttachment = modifier({
  requestName: 'deleteProjectAttachment',
  modify: ({ clients, param }: RequestContext<OfAttachment>) =>
    projectAttachments.delete(clients.restClient, param.projectId, param.attachmentId),
  onSuccess: ({ store, param }) =>
    store.root.removeEntityArray('projectAttachmentsIds', [param.attachmentId]),
});
