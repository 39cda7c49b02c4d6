import { useEffect, useState } from 'react';
import { canEditProject, permissionLevel } from '@/data/model/permissions';
import type { Level } from '@/data/model/server';
import { t } from '@/i18n';
import { useGlobalMessage } from '@/shell/globalMessage';

const { limitedReadOnly, limitedWrite } = permissionLevel;

const getReason = (level: Level) => {
  if (level === limitedReadOnly) return t('projectScreen.limitedReadOnlyPermission');
  if (level === limitedWrite) return t('projectScreen.limitedWritePermission');
  return t('projectScreen.readOnlyPermission');
};

/** Tells those who may not edit the project why, until they close the message. True once they have. */
export const useReadOnlyMessage = (level: Level | undefined, wasClosedBefore: boolean) => {
  const globalMessage = useGlobalMessage();
  const [isClosed, setIsClosed] = useState(wasClosedBefore);

  useEffect(() => {
    let isLeft = false;
    if (level !== undefined && !canEditProject(level) && !isClosed) {
      const onClose = () => !isLeft && setIsClosed(true);
      globalMessage.display({ message: getReason(level), onClose });
    }
    return () => {
      isLeft = true;
      globalMessage.close();
    };
  }, [level, isClosed, globalMessage]);
  return isClosed;
};
