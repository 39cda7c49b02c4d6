import { type ReactElement, useCallback, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import type { Id } from '@/data/model/server';
import { t, useLanguage } from '@/i18n';
import { useSelectors } from '@/shell/requests';
import { FormLabel } from '@/ui/forms/FormLabel';
import { fieldPage, scaling } from '@/ui/theme';
import { useTaskFrame } from '../openTask';
import { SectionLine } from '../what/SectionLine';
import { AddCommentButton } from './AddCommentButton';
import { CommentMenu, type CommentMenuHandle } from './CommentMenu';
import { MeasuredList } from './MeasuredList';
import { getCommentsIds } from './shownComments';
import { TaskCommentItem } from './TaskCommentItem';

const { moderateScale } = scaling;

const NONE: readonly Id[] = [];

interface TaskCommentsSectionProps {
  /** What scrolls along with the comments. */
  above: ReactElement;
  below: ReactElement;
}

export const TaskCommentsSection = ({ above, below }: TaskCommentsSectionProps) => {
  useLanguage();
  const { ofTask, load } = useTaskFrame();
  const { projectId, taskId } = ofTask;
  const { descriptionId, commentsIds } = useSelectors([getCommentsIds(taskId)]);
  const [isFolded, setIsFolded] = useState(false);
  const count = commentsIds.length;
  // Without comments the line takes no press, and a folded description could never come back.
  const isShown = load.status === 'there' && (!isFolded || count === 0);

  const menu = useRef<CommentMenuHandle>(null);
  const openMenu = useCallback((commentId: Id) => menu.current?.open(commentId), []);
  const renderComment = (id: Id) => (
    <TaskCommentItem projectId={projectId} commentId={id} onOpenMenu={openMenu} />
  );

  const header = (
    <>
      {above}
      <FormLabel>{t('taskDetailModal.whatTab.commentsSection.descriptionLabel')}</FormLabel>
      {isShown && descriptionId && renderComment(descriptionId)}
      <FormLabel>{t('taskDetailModal.whatTab.commentsSection.commentsLabel')}</FormLabel>
      <SectionLine
        text={t('taskDetailModal.whatTab.commentsSection.commentsCountLabel', { count })}
        isEmpty={count === 0}
        isOpen={isShown}
        onToggle={() => setIsFolded(!isFolded)}
      >
        <AddCommentButton />
      </SectionLine>
    </>
  );
  return (
    <>
      <MeasuredList
        ids={isShown ? commentsIds : NONE}
        renderRow={renderComment}
        usualHeight={moderateScale(90)}
        usualHeaderHeight={moderateScale(430)}
        header={header}
        footer={below}
        contentStyle={styles.page}
      />
      <CommentMenu ref={menu} />
    </>
  );
};

const styles = StyleSheet.create({
  page: {
    ...fieldPage,
    paddingBottom: moderateScale(25),
  },
});
