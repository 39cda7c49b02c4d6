import { canEditProject, permissionLevel } from '@/data/model/permissions';
import type { Level } from '@/data/model/server';
import { t } from '@/i18n';
import { useStandingMessage } from '@/shell/useStandingMessage';

const { limitedReadOnly, limitedWrite } = permissionLevel;

const getReason = (level: Level) => {
  if (level === limitedReadOnly) return t('projectScreen.limitedReadOnlyPermission');
  if (level === limitedWrite) return t('projectScreen.limitedWritePermission');
  return t('projectScreen.readOnlyPermission');
};

/** Tells those who may not edit the project why, until they close the message. True once they have. */
export const useReadOnlyMessage = (level: Level | undefined, wasClosedBefore: boolean) =>
  useStandingMessage(
    level === undefined || canEditProject(level) ? undefined : getReason(level),
    wasClosedBefore,
  );
