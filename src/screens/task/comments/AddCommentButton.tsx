import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { createComment } from '@/data/store/tasks/comments.records';
import { t } from '@/i18n';
import { useApiData } from '@/shell/requests';
import { IconButton } from '@/ui/buttons/IconButton';
import { Throbber, throbberSizes } from '@/ui/buttons/Throbber';
import { InlineInputModal } from '@/ui/modals/InlineInputModal';
import { scaling } from '@/ui/theme';
import { useTaskFrame } from '../openTask';
import { useUnsentComment } from './useUnsentComment';

export const AddCommentButton = () => {
  const { ofTask } = useTaskFrame();
  const { run, modifying, isConnected } = useApiData({ modifiers: [createComment] });
  const unsent = useUnsentComment(ofTask.taskId);
  const [firstText, setFirstText] = useState<string>();
  const isOpen = firstText !== undefined;
  const close = () => setFirstText(undefined);

  const send = (comment: string) => {
    if (comment === '' || !isOpen) return;
    close();
    unsent.keepUnlessSaved(run('createComment', { ...ofTask, comment }));
  };

  return (
    <>
      {modifying.createComment && <Throbber isVisible size={throbberSizes.SMALL} style={styles.throbber} />}
      <IconButton
        iconDef="textsms"
        label={t('taskDetailModal.whatTab.commentsSection.addBtnLabel')}
        aria-label={t('accessibility.addCommentLabel')}
        onPress={() => unsent.isRead && !isOpen && setFirstText(unsent.resume())}
      />
      <InlineInputModal
        aria-label={t('accessibility.commentLabel')}
        isVisible={isOpen}
        value={firstText}
        canSubmit={isConnected}
        onChangeText={(text) => isOpen && unsent.type(text)}
        onSubmit={send}
        onCancelEdit={close}
      />
    </>
  );
};

const styles = StyleSheet.create({ throbber: { marginHorizontal: scaling.moderateScale(10) } });
