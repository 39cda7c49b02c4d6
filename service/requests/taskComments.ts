import { BUZZ_TYPE_CODE } from '@/data/model/buzzTypes';
import { plainText } from '@/data/rules/comments';
import { sendTaskBuzz, usersOn } from '../changes/buzzes';
import { markChanged } from '../changes/news';
import { flag, name, needed, read } from '../http/body';
import { forbidden, found } from '../http/refusals';
import { type Signed, signed } from '../http/requests';
import { addComment } from '../make';
import { openTask } from '../rights';
import { instant, type Task } from '../state';

const words = { text: name() };

const ownComment = (ask: Signed<'project' | 'task' | 'comment'>) => {
  const { task } = openTask(ask, ask.path);
  const comment = found(task.comments.find(({ id }) => id === ask.path.comment));
  if (comment.createdBy !== ask.user.id) throw forbidden();
  return { task, comment };
};

const describe = (task: Task) => {
  task.description = plainText(task.comments.find(({ isDescription }) => isDescription)?.text ?? '');
};

export const taskCommentRequests = [
  signed('POST projects/:project/tasks/:task/comments/', (ask) => {
    const { state, user, body } = ask;
    const { task } = openTask(ask, ask.path);
    const comment = addComment(state, task, {
      text: needed(read(body, words).text, 'text'),
      createdBy: user.id,
    });
    markChanged(state, user, task, 'comments');
    const { COMMENT, COMMENT_ADDED } = BUZZ_TYPE_CODE;
    sendTaskBuzz(state, user, usersOn(state, task), task, {
      buzzType: COMMENT,
      child: { buzzType: COMMENT_ADDED, comment: { text: plainText(comment.text) } },
    });
    return { result: comment };
  }),

  signed('PATCH projects/:project/tasks/:task/comments/:comment/', (ask) => {
    const { state, user, body } = ask;
    const { task, comment } = ownComment(ask);
    const { text, ...flags } = read(body, { ...words, isPinned: flag, isDescription: flag });
    if (text !== undefined) Object.assign(comment, { text, updatedAt: instant(state) });
    for (const [key, value] of Object.entries(flags)) {
      if (value) for (const other of task.comments) Object.assign(other, { [key]: false });
      Object.assign(comment, { [key]: value });
    }
    if (comment.isDescription || flags.isDescription !== undefined) describe(task);
    markChanged(state, user, task, 'comments');
    return { result: comment };
  }),

  signed('DELETE projects/:project/tasks/:task/comments/:comment/', (ask) => {
    const { task, comment } = ownComment(ask);
    task.comments = task.comments.filter((other) => other !== comment);
    if (comment.isDescription) describe(task);
    markChanged(ask.state, ask.user, task, 'comments');
    return undefined;
  }),
];
