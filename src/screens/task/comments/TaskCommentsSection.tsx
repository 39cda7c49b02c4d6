import { type ReactElement, useCallback, useRef, useState } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import type { Id } from '@/data/model/server';
import { t, useLanguage } from '@/i18n';
import { useSelectors } from '@/shell/requests';
import { FormLabel } from '@/ui/forms/FormLabel';
import { layoutSizes, scaling } from '@/ui/theme';
import { useTaskFrame } from '../openTask';
import { SectionLine } from '../what/SectionLine';
import { AddCommentButton } from './AddCommentButton';
import { CommentMenu, type CommentMenuHandle } from './CommentMenu';
import { getCommentsIds } from './shownComments';
import { TaskCommentItem } from './TaskCommentItem';

/** So many cards are drawn in one step, which is short on a slow phone, too. */
const CARDS_IN_STEP = 2;
/** How much is drawn around what is in sight, in heights of the screen. */
const SCREENS_DRAWN = 5;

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
  const renderComment = useCallback(
    ({ item }: { item: Id }) => (
      <TaskCommentItem projectId={projectId} commentId={item} onOpenMenu={openMenu} />
    ),
    [projectId, openMenu],
  );

  const header = (
    <>
      {above}
      <FormLabel>{t('taskDetailModal.whatTab.commentsSection.descriptionLabel')}</FormLabel>
      {isShown && descriptionId && renderComment({ item: descriptionId })}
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
      <FlatList
        data={isShown ? commentsIds : []}
        keyExtractor={String}
        renderItem={renderComment}
        ListHeaderComponent={header}
        ListFooterComponent={below}
        initialNumToRender={CARDS_IN_STEP}
        maxToRenderPerBatch={CARDS_IN_STEP}
        updateCellsBatchingPeriod={0}
        windowSize={SCREENS_DRAWN}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.page}
      />
      <CommentMenu ref={menu} />
    </>
  );
};

const styles = StyleSheet.create({
  page: {
    width: layoutSizes.TEXT_INPUT_WIDTH,
    alignSelf: 'center',
    paddingBottom: scaling.moderateScale(25),
  },
});
