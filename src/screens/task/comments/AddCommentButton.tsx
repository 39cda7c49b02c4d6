import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { getUser } from '@/data/store/accounts/user.records';
import { createComment } from '@/data/store/tasks/comments.records';
import { t } from '@/i18n';
import { useModifiers, useSelectors } from '@/shell/requests';
import { IconButton } from '@/ui/buttons/IconButton';
import { Throbber, throbberSizes } from '@/ui/buttons/Throbber';
import { InlineInputModal } from '@/ui/modals/InlineInputModal';
import { scaling } from '@/ui/theme';
import { useTaskFrame } from '../openTask';

/** Comments that were left or refused, by user and task. They outlive the screen, but aren't written to the device. */
const unsent = new Map<string, string>();

export const AddCommentButton = () => {
  const { ofTask } = useTaskFrame();
  const { user } = useSelectors([getUser()]);
  const { run, modifying } = useModifiers([createComment]);
  const [firstText, setFirstText] = useState<string>();
  const key = `${user.id}/${ofTask.taskId}`;

  const open = () => {
    if (firstText !== undefined) return;
    setFirstText(unsent.get(key) ?? '');
    unsent.delete(key);
  };
  // One comment can be refused while the next is typed.
  const keep = (text: string) => unsent.set(key, [unsent.get(key), text].filter(Boolean).join('\n'));
  const leave = (text: string) => {
    if (firstText !== undefined) keep(text);
    setFirstText(undefined);
  };
  const send = async (comment: string) => {
    if (comment === '' || firstText === undefined) return;
    setFirstText(undefined);
    if (!(await run('createComment', { ...ofTask, comment }))) keep(comment);
  };

  return (
    <>
      {modifying.createComment && <Throbber isVisible size={throbberSizes.SMALL} style={styles.throbber} />}
      <IconButton
        iconDef="textsms"
        label={t('taskDetailModal.whatTab.commentsSection.addBtnLabel')}
        aria-label={t('accessibility.addCommentLabel')}
        onPress={open}
      />
      <InlineInputModal
        aria-label={t('accessibility.commentLabel')}
        isVisible={firstText !== undefined}
        value={firstText}
        onSubmit={send}
        onCancelEdit={leave}
      />
    </>
  );
};

const styles = StyleSheet.create({ throbber: { marginHorizontal: scaling.moderateScale(10) } });
