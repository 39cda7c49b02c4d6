import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import type { PickedFile } from '@/platform/pickedFile';
import { uploadForm } from './body';
import { PROJECTS_URL } from './segments';

export interface ProjectUpload {
  attachments?: readonly PickedFile[];
  attachment?: PickedFile;
  filename?: string;
  link?: string;
}

export const projectAttachments = {
  create: (
    rest: RestClient,
    projectId: Server.Id,
    { attachments, attachment, filename, link }: ProjectUpload,
  ) =>
    rest.request<Server.Envelope<Server.ProjectAttachment | Server.ProjectAttachment[]>>({
      url: path(PROJECTS_URL, value(projectId), 'attachments'),
      method: 'POST',
      body: uploadForm({ files: attachments, file: attachment, filename, link }),
      isFormData: true,
    }),

  read: (rest: RestClient, projectId: Server.Id) =>
    rest.request<Server.Envelope<Server.ProjectAttachment[]>>({
      url: path(PROJECTS_URL, value(projectId), 'attachments'),
    }),

  readOne: (rest: RestClient, projectId: Server.Id, attachmentId: Server.Id) =>
    rest.request<Server.Envelope<Server.ProjectAttachment>>({
      url: path(PROJECTS_URL, value(projectId), 'attachments', value(attachmentId)),
    }),

  delete: (rest: RestClient, projectId: Server.Id, attachmentId: Server.Id) =>
    rest.request<void>({
      url: path(PROJECTS_URL, value(projectId), 'attachments', value(attachmentId)),
      method: 'DELETE',
    }),
};

export const getProjectAttachmentURL = (rest: RestClient, projectId: Server.Id, attachmentId: Server.Id) =>
  rest.getFullPath(path(PROJECTS_URL, value(projectId), 'attachments', value(attachmentId)));
