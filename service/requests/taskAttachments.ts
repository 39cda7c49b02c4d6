import { BUZZ_TYPE_CODE } from '@/data/model/buzzTypes';
import { sendTaskBuzz, usersOn } from '../changes/buzzes';
import { markChanged } from '../changes/news';
import { checkSize, fileAnswer } from '../http/files';
import { found, malformed } from '../http/refusals';
import { signed } from '../http/requests';
import { addAttachment } from '../make';
import { readTask, writeTask } from '../rights';
import type { State, Task, User } from '../state';

const attachLink = (state: State, user: User, task: Task, link: string) =>
  addAttachment(
    state,
    task,
    { name: link, type: 'text/plain', bytes: new TextEncoder().encode(link) },
    { uploadedBy: user.id, linkPreview: { title: link, description: '', image: '', url: link } },
  );

export const taskAttachmentRequests = [
  signed('POST projects/:project/tasks/:task/attachments/', (ask) => {
    const { state, user, form } = ask;
    const { task } = writeTask(ask, ask.path);
    const { attachment: single = [], 'attachment[]': several = [] } = form?.files ?? {};
    const { link, filename } = form?.texts ?? {};
    const files = [...several, ...single.map((file) => ({ ...file, name: filename ?? file.name }))];
    if (files.length === 0 && !link) throw malformed('there is no file');
    checkSize(files);
    const attachments = files.map((file) => addAttachment(state, task, file, { uploadedBy: user.id }));
    if (link) attachments.push(attachLink(state, user, task, link));
    markChanged(state, user, task, 'attachments');
    sendTaskBuzz(state, user, usersOn(state, task), task, {
      buzzType: BUZZ_TYPE_CODE.ATTACHMENT_ADDED,
      attachments: attachments.map(({ id, filename }) => ({ id, filename })),
    });
    return { result: several.length > 0 ? attachments : attachments[0] };
  }),

  signed('GET projects/:project/tasks/:task/attachments/:attachment/', (ask) => {
    const { task } = readTask(ask, ask.path);
    const { id } = found(task.attachments.find((attachment) => attachment.id === ask.path.attachment));
    return fileAnswer(found(ask.state.files.get(id)));
  }),

  signed('DELETE projects/:project/tasks/:task/attachments/:attachment/', (ask) => {
    const { state, user } = ask;
    const { task } = writeTask(ask, ask.path);
    const attachment = found(task.attachments.find(({ id }) => id === ask.path.attachment));
    task.attachments = task.attachments.filter((other) => other !== attachment);
    state.files.delete(attachment.id);
    markChanged(state, user, task, 'attachments');
    return undefined;
  }),
];
