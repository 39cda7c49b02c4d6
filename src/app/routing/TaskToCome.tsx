import { getTasklists } from '@/data/store/projects';
import { t } from '@/i18n';
import { goBack } from '@/shell/goBack';
import { useSelectors } from '@/shell/requests';
import { useRouter } from '@/shell/router';
import { projectRoute, taskRoute } from '@/shell/routes';
import { BackLayout } from '@/ui/header/BackLayout';

/** Stands in for the details of a task. Its project made room for it in the history, so the way back is told here. */
export const TaskToCome = () => {
  const { params, location, navigate } = useRouter(taskRoute);
  const { projectId, taskId } = params;
  const { tasklists } = useSelectors([getTasklists(projectId)]);
  const { isFromProject = false } = (location.state ?? {}) as { isFromProject?: boolean };

  const leave = () => {
    if (!isFromProject) return goBack(navigate);
    const tasklist = tasklists.find(({ tasksIds, completedTasksIds }) =>
      [tasksIds, completedTasksIds].some((ids) => ids?.includes(taskId)),
    );
    navigate(projectRoute.getPathname({ projectId, tasklistId: tasklist?.id }));
  };
  return (
    <BackLayout title={t('projectScreen.floatingButton.createTask')} onBack={leave}>
      {null}
    </BackLayout>
  );
};
