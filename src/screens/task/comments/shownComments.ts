import { selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import type { Id } from '@/data/model/server';
import { getAccountMembers } from '@/data/store/accounts/accountMembers';
import { idsOf } from '@/data/store/idLists';
import { findAuthor } from '@/data/store/tasks/taskDetail';
import { teamMemberDetailRoute, userProfileRoute } from '@/shell/routes';
import { getCommentOptions, inReadingOrder } from './commentRules';

export const getCommentsIds = selector(({ store: { collections }, param }: { store: Store; param: Id }) => {
  const { commentsIds } = collections.get('tasks').getEntity(param) ?? {};
  const comments = collections.get('comments').getEntities(commentsIds);
  return {
    descriptionId: comments.find(({ isDescription }) => isDescription)?.id,
    commentsIds: idsOf(inReadingOrder(comments)),
  };
});

/** Only the people of the user's account have a page. */
function findProfilePath(store: Store, userId: Id, isUser: boolean) {
  const member = getAccountMembers(store).find(({ relatedUser }) => relatedUser?.id === userId);
  if (!member) return undefined;
  return isUser ? userProfileRoute.getPathname() : teamMemberDetailRoute.getPathname({ memberId: member.id });
}

interface OfComment {
  projectId: Id;
  commentId: Id | undefined;
}

/** A comment, who wrote it, and what the user may do with it. */
export const getShownComment = selector(({ store, param }: { store: Store; param: OfComment }) => {
  const { collections, root } = store;
  const user = root.getEntity();
  const comment = collections.get('comments').getEntity(param.commentId);
  const author = comment && findAuthor(collections, param.projectId)(comment.createdBy);
  const isCurrentUserAuthor = !!author && comment.createdBy === user.id;
  const isProjectAdmin = collections.get('projects').getEntity(param.projectId)?.account === user.accountId;
  return {
    comment,
    author,
    isCurrentUserAuthor,
    profilePath: author && findProfilePath(store, comment.createdBy, isCurrentUserAuthor),
    options: getCommentOptions({
      isCurrentUserAuthor,
      isProjectAdmin,
      isDescription: !!comment?.isDescription,
    }),
  };
});
