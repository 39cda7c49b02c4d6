import * as projectDetailsApi from '@/data/api/projectDetails';
import { modifier, type RequestContext } from '@/data/manager/records';
import type { Day, Id } from '@/data/model/server';
import { withChangedEntry, withEntries, withoutEntries } from '../entryLists';
import { changeProject } from './projects';

type InProject<Fields> = RequestContext<{ projectId: Id } & Fields>;

export const createProjectAdditionalPersonalInfo = modifier({
  requestName: 'createProjectAdditionalPersonalInfo',
  modify: ({ clients, param }: InProject<{ label: string }>) =>
    projectDetailsApi.projectAdditionalPersonalInfo.create(clients.restClient, param.projectId, param),
  onSuccess: ({ store, response, param }) =>
    response &&
    changeProject(store, param.projectId, ({ additionalPersonalInfos: infos }) => ({
      additionalPersonalInfos: withEntries(infos, [response.result]),
    })),
});

/** Null clears the text. */
export const updateProjectAdditionalPersonalInfo = modifier({
  requestName: 'updateProjectAdditionalPersonalInfo',
  isOptimistic: true,
  modify: ({ clients, param }: InProject<{ infoId: Id; label?: string; text?: string | null }>) =>
    projectDetailsApi.projectAdditionalPersonalInfo.update(
      clients.restClient,
      param.projectId,
      param.infoId,
      param,
    ),
  onSuccess: ({ store, param: { projectId, infoId, label, text } }) =>
    changeProject(store, projectId, ({ additionalPersonalInfos: infos }) => ({
      additionalPersonalInfos: withChangedEntry(infos, infoId, {
        ...(label != null && { label }),
        ...(text !== undefined && { text }),
      }),
    })),
});

export const deleteProjectAdditionalPersonalInfo = modifier({
  requestName: 'deleteProjectAdditionalPersonalInfo',
  modify: ({ clients, param }: InProject<{ infoId: Id }>) =>
    projectDetailsApi.projectAdditionalPersonalInfo.delete(clients.restClient, param.projectId, param.infoId),
  onSuccess: ({ store, param }) =>
    changeProject(store, param.projectId, ({ additionalPersonalInfos: infos }) => ({
      additionalPersonalInfos: withoutEntries(infos, [param.infoId]),
    })),
});

export const createPhase = modifier({
  requestName: 'createPhase',
  modify: ({ clients, param }: InProject<{ label: string; date: Day }>) =>
    projectDetailsApi.postPhase(clients.restClient, param),
  onSuccess: ({ store, response, param }) =>
    response &&
    changeProject(store, param.projectId, ({ imputations }) => ({
      imputations: withEntries(imputations, [response.result]),
    })),
});

export const updatePhase = modifier({
  requestName: 'updatePhase',
  isOptimistic: true,
  modify: ({ clients, param }: InProject<{ phaseId: Id; label?: string; date?: Day }>) =>
    projectDetailsApi.patchPhase(clients.restClient, param),
  onSuccess: ({ store, param: { projectId, phaseId, label, date } }) =>
    changeProject(store, projectId, ({ imputations }) => ({
      imputations: withChangedEntry(imputations, phaseId, {
        ...(label != null && { label }),
        ...(date != null && { date }),
      }),
    })),
});

export const deletePhase = modifier({
  requestName: 'deletePhase',
  modify: ({ clients, param }: InProject<{ phaseId: Id }>) =>
    projectDetailsApi.deletePhase(clients.restClient, param),
  onSuccess: ({ store, param }) =>
    changeProject(store, param.projectId, ({ imputations }) => ({
      imputations: withoutEntries(imputations, [param.phaseId]),
    })),
});
