import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import { PROJECTS_URL } from './segments';

interface PhaseFields {
  projectId: Server.Id;
  label?: string;
  date?: Server.Day;
}

export const postPhase = (rest: RestClient, { projectId, label, date }: PhaseFields) =>
  rest.request<Server.Envelope<Server.Phase>>({
    url: path(PROJECTS_URL, value(projectId), 'imputations'),
    method: 'POST',
    body: { label, date },
  });

export const patchPhase = (
  rest: RestClient,
  { projectId, phaseId, label, date }: PhaseFields & { phaseId: Server.Id },
) =>
  rest.request<Server.Envelope<Server.Phase>>({
    url: path(PROJECTS_URL, value(projectId), 'imputations', value(phaseId)),
    method: 'PATCH',
    body: { label, date },
  });

export const deletePhase = (
  rest: RestClient,
  { projectId, phaseId }: { projectId: Server.Id; phaseId: Server.Id },
) =>
  rest.request<void>({
    url: path(PROJECTS_URL, value(projectId), 'imputations', value(phaseId)),
    method: 'DELETE',
  });

export const projectAdditionalPersonalInfo = {
  create: (rest: RestClient, projectId: Server.Id, { label }: { label: string }) =>
    rest.request<Server.Envelope<Server.PersonalInfo>>({
      url: path(PROJECTS_URL, value(projectId), 'perso-additional-infos'),
      method: 'POST',
      body: { label },
    }),

  read: (rest: RestClient, projectId: Server.Id) =>
    rest.request<Server.Envelope<Server.PersonalInfo[]>>({
      url: path(PROJECTS_URL, value(projectId), 'perso-additional-infos'),
    }),

  update: (
    rest: RestClient,
    projectId: Server.Id,
    infoId: Server.Id,
    { label, text }: { label?: string; text?: string | null },
  ) =>
    rest.request<Server.Envelope<Server.PersonalInfo>>({
      url: path(PROJECTS_URL, value(projectId), 'perso-additional-infos', value(infoId)),
      method: 'PATCH',
      body: { label, text },
    }),

  delete: (rest: RestClient, projectId: Server.Id, infoId: Server.Id) =>
    rest.request<void>({
      url: path(PROJECTS_URL, value(projectId), 'perso-additional-infos', value(infoId)),
      method: 'DELETE',
    }),
};
