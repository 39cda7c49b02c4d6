import { useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLocation } from 'react-router';
import type { LoadedTasks } from '@/data/model/dashboards';
import { permissionsEdit } from '@/data/model/permissions';
import { DASHBOARD_DEFAULT_PAGE_SIZE, type WidgetPageRequest } from '@/data/store/accounts/widgets';
import { updateTaskCompletion, updateTaskIsImportant } from '@/data/store/tasks/completion.records';
import { t } from '@/i18n';
import { useModifiers, useSelectors } from '@/shell/requests';
import { RowList } from '@/ui/lists/RowList';
import { EmptyState } from '@/ui/pages/EmptyState';
import { displayTaskDateOptions } from '@/ui/tasks/filters';
import { TASK_MARGIN } from '@/ui/tasks/sizes';
import { TaskRow } from '@/ui/tasks/TaskRow';
import type { TaskHandlers } from '@/ui/tasks/taskRowProps';
import { TICKED_STAY } from '@/ui/tasks/useTick';
import { ProjectColors, THEME_COLORS } from '@/ui/theme';
import { NextPageButton } from './NextPageButton';
import { getWidgetRows } from './widgetRows';

export type LoadTasks = (page: WidgetPageRequest) => Promise<unknown>;

/** Only the service knows whether a changed task still belongs to the widget, so the list is loaded anew. */
const useTaskHandlers = (loadTasks: LoadTasks) => {
  const { run } = useModifiers([updateTaskCompletion, updateTaskIsImportant]);
  const reload = useRef<ReturnType<typeof setTimeout>>(undefined);
  return useMemo((): TaskHandlers => {
    const reloadIf = (isSaved: boolean) => {
      if (!isSaved) return;
      clearTimeout(reload.current);
      reload.current = setTimeout(() => loadTasks({ size: 'loaded' }), TICKED_STAY);
    };
    return {
      handleCompletionCheck: (projectId, taskId, complete) =>
        run('updateTaskCompletion', { projectId, taskId, completionRate: complete ? 100 : 0 }).then(reloadIf),
      onIsImportantTaskToggle: (change) => run('updateTaskIsImportant', change).then(reloadIf),
    };
  }, [run, loadTasks]);
};

interface WidgetTasksProps {
  /** One that the service doesn't know has no tasks. */
  widget: LoadedTasks | undefined;
  loadTasks: LoadTasks;
  isLoading: boolean;
}

export const WidgetTasks = ({ widget, loadTasks, isLoading }: WidgetTasksProps) => {
  const { tasksIds = [], tasksLeft = 0 } = widget ?? {};
  const { rows } = useSelectors([getWidgetRows({ tasksIds })]);
  // The way back from a task finds the place again; a tile opens the list at its top.
  const visit = useLocation().key;
  const handlers = useTaskHandlers(loadTasks);
  if (rows.length === 0 && tasksLeft === 0)
    return <EmptyState title={t('dashboardItem.noTaskToDisplayLabel')} />;

  return (
    <View style={styles.list}>
      <RowList
        rows={rows}
        keptAs={`widget ${visit}`}
        renderRow={({ key, item, isTicked }) => (
          <ProjectColors color={item?.color}>
            <TaskRow
              {...handlers}
              taskId={key}
              item={item}
              isDashboard
              isTicked={isTicked}
              isEditable={!!item && permissionsEdit.includes(item.profileType)}
              displayTaskDate={displayTaskDateOptions.END_DATE}
            />
          </ProjectColors>
        )}
        footer={
          tasksLeft > 0 && (
            <NextPageButton
              count={Math.min(tasksLeft, DASHBOARD_DEFAULT_PAGE_SIZE)}
              isLoading={isLoading}
              onPress={() => loadTasks({ page: 'next' })}
            />
          )
        }
      />
    </View>
  );
};

const styles = StyleSheet.create({
  list: { flex: 1, paddingVertical: TASK_MARGIN / 2, backgroundColor: THEME_COLORS.GREY_95_35 },
});
