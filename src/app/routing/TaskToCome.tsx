import { useEffect } from 'react';
import { getTaskTasklist } from '@/data/store/tasks';
import { t } from '@/i18n';
import { onBackPress } from '@/platform/backButton';
import { useSelectors } from '@/shell/requests';
import { useRouter } from '@/shell/router';
import { projectRoute, taskRoute } from '@/shell/routes';
import { goBack } from './goBack';
import { ScreenToCome } from './ScreenToCome';

/** Stands in for the details of a task. Its project made room for it in the history, so the way back is told here. */
export const TaskToCome = () => {
  const { params, location, navigate } = useRouter(taskRoute);
  const { tasklist } = useSelectors([getTaskTasklist(params)]);
  const tasklistId = tasklist?.id;
  const { isFromProject = false } = (location.state ?? {}) as { isFromProject?: boolean };

  const leave = () => {
    if (!isFromProject) return goBack(navigate);
    navigate(projectRoute.getPathname({ projectId: params.projectId, tasklistId }));
  };
  useEffect(() =>
    onBackPress(() => {
      leave();
      return true;
    }),
  );
  return <ScreenToCome title={t('projectScreen.floatingButton.createTask')} onBack={leave} />;
};
