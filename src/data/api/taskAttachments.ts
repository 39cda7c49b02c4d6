/*
 * Builds the requests for the files attached to a task: adding, reading, saving to a destination,
 * removing and choosing the default. Adding posts a form to the collection, while the others
 * address one attachment through a shared path helper. Reading comes in three forms that differ in
 * the result: a raw response, a saved file or just the full address.
 */
import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import type { Destination, SavedFile } from '@/platform/savedFile';
import { type Upload, uploadForm } from './body';
import { taskPath } from './sharedPaths';

/**
 * Extends the task path, so a change to taskPath moves these requests too.
 */
const attachmentPath = (projectId: Server.Id, taskId: Server.Id, attachmentId: Server.Id) =>
  path(taskPath(projectId, taskId), 'attachments', value(attachmentId));

/**
 * The answer may hold one attachment or an array of them, so callers must handle both shapes.
 */
export const createAttachment = (rest: RestClient, projectId: Server.Id, taskId: Server.Id, upload: Upload) =>
  rest.request<Server.Envelope<Server.Attachment | Server.Attachment[]>>({
    url: path(taskPath(projectId, taskId), 'attachments'),
    method: 'POST',
    body: uploadForm(upload),
    isFormData: true,
  });

/** Answers with the file itself. */
export const getAttachment = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  attachmentId: Server.Id,
) =>
  rest.request<Response>({
    url: attachmentPath(projectId, taskId, attachmentId),
    handleAutomaticallyJSON: false,
  });

export const saveAttachment = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  attachmentId: Server.Id,
  saveAs: Destination,
) => rest.request<SavedFile>({ url: attachmentPath(projectId, taskId, attachmentId), saveAs });

/**
 * Sends nothing: it returns what getFullPath makes of the path that getAttachment would request.
 */
export const getAttachmentURL = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  attachmentId: Server.Id,
) => rest.getFullPath(attachmentPath(projectId, taskId, attachmentId));

export const removeAttachment = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  attachmentId: Server.Id,
) => rest.request<void>({ url: attachmentPath(projectId, taskId, attachmentId), method: 'DELETE' });

/**
 * Names the attachment in the path alone and sends no body.
 */
export const setDefaultAttachment = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  attachmentId: Server.Id,
) =>
  rest.request<Server.Envelope<Server.Attachment>>({
    url: path(attachmentPath(projectId, taskId, attachmentId), 'set-default'),
    method: 'PATCH',
  });
