import { emma } from '@/testing/signedIn';
import {
  assignAction,
  createAction,
  deleteAction,
  moveAction,
  renameAction,
  toggleDoneAction,
} from '../../tasks/actions.records';
import { createAttachment, deleteAttachment } from '../../tasks/attachments.records';
import {
  createComment,
  pinComment,
  pinDescriptionComment,
  removeComment,
  updateComment,
} from '../../tasks/comments.records';
import { createTaskLabel, deleteTaskLabel } from '../../tasks/labels.records';
import type { Domain } from '../histories.fixtures';
import { chooseOpenedTask, loadOpenedTasks, openTasks, pictureOpenedTasks } from '../openTasks.fixtures';
import type { User } from '../user.fixtures';

const aFile = (name: string) => ({ uri: '', name, type: 'text/plain', file: new File([name], name) });

function chooseComment(user: User) {
  const { task, ofTask } = chooseOpenedTask(user);
  const comment = user.choose(user.collections.get('comments').getEntities(task.commentsIds));
  return { comment, ofComment: { ...ofTask, commentId: comment.id } };
}

function chooseAction(user: User) {
  const { task, ofTask } = chooseOpenedTask(user);
  const action = user.choose(user.collections.get('taskActions').getEntities(task.actionsIds));
  return { task, action, ofTask, ofAction: { ...ofTask, actionId: action.id } };
}

const comments: Domain['changes'] = {
  comment: (user) => user.modify(createComment, { ...chooseOpenedTask(user).ofTask, comment: user.name() }),
  editComment: (user) =>
    user.modify(updateComment, { ...chooseComment(user).ofComment, comment: user.name() }),
  removeComment: (user) => user.modify(removeComment, chooseComment(user).ofComment),
  pin: (user) => {
    const { comment, ofComment } = chooseComment(user);
    return user.modify(pinComment, { ...ofComment, isPinned: !comment.isPinned });
  },
  describe: (user) => {
    const { comment, ofComment } = chooseComment(user);
    return user.modify(pinDescriptionComment, {
      ...ofComment,
      isDescription: !comment.isDescription,
    });
  },
};

const actions: Domain['changes'] = {
  addAction: (user) => user.modify(createAction, { ...chooseOpenedTask(user).ofTask, name: user.name() }),
  renameAction: (user) => user.modify(renameAction, { ...chooseAction(user).ofAction, name: user.name() }),
  deleteAction: (user) => user.modify(deleteAction, chooseAction(user).ofAction),
  tickAction: (user) => {
    const { action, ofAction } = chooseAction(user);
    return user.modify(toggleDoneAction, { ...ofAction, done: !action.done });
  },
  assignAction: (user) => {
    const { ofAction } = chooseAction(user);
    const { membersIds = [] } = user.collections.get('accounts').getEntity(emma.account)!;
    return user.modify(assignAction, { ...ofAction, memberId: user.choose([...membersIds, null]) });
  },
  moveAction: (user) => {
    const { task, action, ofTask } = chooseAction(user);
    const position = user.choose([...task.actionsIds!.keys()]);
    return user.modify(moveAction, { ...ofTask, moveFrom: { action }, moveTo: { position } });
  },
};

const attachments: Domain['changes'] = {
  upload: (user) =>
    user.modify(createAttachment, { ...chooseOpenedTask(user).ofTask, file: aFile(user.name()) }),
  deleteFile: (user) => {
    const { task, ofTask } = chooseOpenedTask(user);
    return user.modify(deleteAttachment, {
      ...ofTask,
      attachmentId: user.choose(task.attachmentsIds),
    });
  },
};

const labels: Domain['changes'] = {
  label: (user) => {
    const { ofTask } = chooseOpenedTask(user);
    const { labelsIds = [] } = user.collections.get('projects').getEntity(ofTask.projectId)!;
    const chosen = user.choose([{ color: '0056FF' }, ...labelsIds.map((label) => ({ label }))]);
    return user.modify(createTaskLabel, { ...ofTask, ...chosen });
  },
  unlabel: (user) => {
    const { task, ofTask } = chooseOpenedTask(user);
    return user.modify(deleteTaskLabel, { ...ofTask, labelId: user.choose(task.labelsIds) });
  },
};

export const taskParts: Domain = {
  changes: { ...comments, ...actions, ...attachments, ...labels },
  furnish: async (app, { house, paint, hang }) => {
    await openTasks(app, house.id, [paint, hang]);
    const ofPaint = { projectId: house.id, taskId: paint.id };
    for (const name of ['White', 'Matt']) {
      await app.modify(createComment, { ...ofPaint, comment: name });
      await app.modify(createAction, { ...ofPaint, name });
    }
    await app.modify(createAttachment, { ...ofPaint, file: aFile('plan.txt') });
  },
  load: loadOpenedTasks,
  picture: pictureOpenedTasks((task, { collections }) => {
    const { commentCount, actionCount, actionDoneCount, actionsDoneIds, attachmentCount } = task;
    return {
      ...{ commentCount, actionCount, actionDoneCount, actionsDoneIds, attachmentCount },
      comments: collections
        .get('comments')
        .getEntities(task.commentsIds)
        .map(({ updatedAt: _, ...shown }) => shown),
      actions: collections
        .get('taskActions')
        .getEntities(task.actionsIds)
        .map(({ id, name, done, memberId }) => ({ id, name, done, memberId })),
      attachments: collections.get('taskAttachments').getEntities(task.attachmentsIds),
      labels: collections.get('labels').getEntities(task.labelsIds),
      offeredLabels: collections.get('projects').getEntity(task.project)?.labelsIds?.toSorted(),
    };
  }),
};
