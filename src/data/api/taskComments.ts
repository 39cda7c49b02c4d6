/*
 * Builds the requests for the comments of a task and for the files that go with them. Creating
 * sends only a text; the other properties of a comment, such as its pin or its attachments, are
 * set by a later patch that needs the comment's id. Files are posted to a path without a comment
 * id, and the patch takes lists of attachment ids.
 */
import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import { type Upload, uploadForm } from './body';
import { type OfTask, taskPath } from './sharedPaths';

export const createNewTaskComment = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  { text }: { text: string },
) =>
  rest.request<Server.Envelope<Server.Comment>>({
    url: path(taskPath(projectId, taskId), 'comments'),
    method: 'POST',
    body: { text },
  });

/**
 * Carries the client along with the ids and the changes, so patchTaskComment takes this one
 * object. Additions and removals are separate lists of ids, not a full replacement list.
 */
export interface CommentChange extends OfTask {
  restClient: RestClient;
  commentId: Server.Id;
  text?: string;
  isPinned?: boolean;
  isDescription?: boolean;
  addTextAttachments?: readonly Server.Id[];
  addAttachments?: readonly Server.Id[];
  removeAttachments?: readonly Server.Id[];
}
/**
 * The body is written out field by field, which keeps the client and the three ids out of it.
 */
export const patchTaskComment = ({
  restClient,
  projectId,
  taskId,
  commentId,
  text,
  isPinned,
  isDescription,
  addTextAttachments,
  addAttachments,
  removeAttachments,
}: CommentChange) =>
  restClient.request<Server.Receipt<Server.Comment>>({
    url: path(taskPath(projectId, taskId), 'comments', value(commentId)),
    method: 'PATCH',
    body: { text, isPinned, isDescription, addTextAttachments, addAttachments, removeAttachments },
  });

export const deleteTaskComment = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  commentId: Server.Id,
) =>
  rest.request<void>({
    url: path(taskPath(projectId, taskId), 'comments', value(commentId)),
    method: 'DELETE',
  });

/**
 * The path has no comment id, so this can run before the comment exists. The link of an Upload is
 * excluded by the type, and picking the three fields leaves it out at run time as well.
 */
export const createTaskCommentAttachment = (
  rest: RestClient,
  projectId: Server.Id,
  taskId: Server.Id,
  { files, file, filename }: Omit<Upload, 'link'>,
) =>
  rest.request<Server.Envelope<Server.CommentAttachment>>({
    url: path(taskPath(projectId, taskId), 'comments', 'attachments'),
    method: 'POST',
    body: uploadForm({ files, file, filename }),
    isFormData: true,
  });

/** Takes the address that stands in the comment and answers with the file itself. */
export const getTaskCommentAttachment = (rest: RestClient, url: string) =>
  rest.request<Response>({ url, isFullPath: true, handleAutomaticallyJSON: false });
