import { useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { CV_UI_COLORS } from '@/data/model/colors';
import { permissionLevel, permissionsEdit } from '@/data/model/permissions';
import type { Id } from '@/data/model/server';
import { fetchTasksOnDemand, moveTask } from '@/data/store/projects';
import { createNewTask, updateTaskCompletion, updateTaskIsImportant } from '@/data/store/tasks';
import { t } from '@/i18n';
import { useNetInfo } from '@/shell/connectivity';
import { logError } from '@/shell/logError';
import { useModifiers } from '@/shell/requests';
import { Text } from '@/ui/basics/Text';
import { fontSizes } from '@/ui/theme';
import { ADD_BAR_HEIGHT, AddTaskBar } from './AddTaskBar';
import { CompletedTasksHeader } from './CompletedTasksHeader';
import type { TaskHandlers } from './row/taskRowProps';
import type { ShownTasks } from './shownTasks';
import type { Move } from './sorting/dragging';
import { TaskDnDModal } from './sorting/TaskDnDModal';
import { getPositionInList } from './sorting/taskPosition';
import { TaskRows } from './TaskRows';
import type { TasklistProps } from './tasklistProps';

const { administrator, write } = permissionLevel;

/** Loads the completed tasks of a list, of which a project brings only the latest, once they are shown. */
const useMissingCompletedTasks = (isWanted: boolean, load: () => void) => {
  const hasLoaded = useRef(false);
  useEffect(() => {
    if (!isWanted || hasLoaded.current) return;
    hasLoaded.current = true;
    load();
  });
};

export const TasklistBody = ({ shownTasks, ...props }: TasklistProps & { shownTasks: ShownTasks }) => {
  const { projectId, tasklistId, profileType, isShown, displayCompletedTasksWithinTasks } = props;
  const { tasklist } = shownTasks;
  const { isConnected } = useNetInfo();
  const { modify, modifying } = useModifiers([
    createNewTask,
    updateTaskCompletion,
    updateTaskIsImportant,
    moveTask,
    fetchTasksOnDemand,
  ]);
  const handlers: TaskHandlers = useMemo(
    () => ({
      handleCompletionCheck: (projectId, taskId, complete) =>
        modify('updateTaskCompletion', { projectId, taskId, completionRate: complete ? 100 : 0 }),
      onIsImportantTaskToggle: (change) => modify('updateTaskIsImportant', change),
    }),
    [modify],
  );
  const [isTyping, setIsTyping] = useState(false);
  const [isSorting, setIsSorting] = useState(false);
  const [isSectionOpen, setIsSectionOpen] = useState(false);

  const { completedCount = 0, tasksIds, completedTasksIds = [] } = tasklist ?? {};
  const isEditable = permissionsEdit.includes(profileType);
  const canCreateTask = profileType === administrator || profileType === write;

  const loadCompletedTasks = () => {
    modify('fetchTasksOnDemand', { projectId, completed: true, tasklist: tasklistId }).catch(logError);
  };
  useMissingCompletedTasks(
    isShown && isConnected && displayCompletedTasksWithinTasks && completedCount > completedTasksIds.length,
    loadCompletedTasks,
  );

  if (!isEditable && tasksIds?.length === 0 && completedCount === 0) {
    return <Text style={styles.empty}>{t('tasklist.emptyTasklistMessage')}</Text>;
  }

  const move = ({ id, ...places }: Move & { id: Id }) => {
    if (!tasklist) return;
    const position = getPositionInList(tasksIds ?? [], shownTasks.openIds, places);
    const moveFrom = { task: { id, completion: 0 } };
    modify('moveTask', { projectId, moveFrom, moveTo: { tasklist, position } }).catch(logError);
  };

  const addBar = canCreateTask && (
    <AddTaskBar
      onAdd={(newTaskName) => modify('createNewTask', { projectId, tasklistId, newTaskName })}
      onFocusChange={setIsTyping}
    />
  );
  return (
    <View style={styles.body}>
      <TaskRows
        shownTasks={shownTasks}
        isShown={isShown}
        isSectionOpen={isSectionOpen}
        isTyping={isTyping}
        addBar={{ height: canCreateTask ? ADD_BAR_HEIGHT : 0, view: addBar }}
        completedHeader={
          <CompletedTasksHeader
            completedCount={completedCount}
            isOpen={isSectionOpen}
            isFetching={modifying.fetchTasksOnDemand}
            onPress={() => {
              if (!isSectionOpen) loadCompletedTasks();
              setIsSectionOpen(!isSectionOpen);
            }}
          />
        }
        rowProps={{
          isFromProject: true,
          isEditable,
          isConnected,
          displayCompletedTasksWithinTasks,
          displayTaskDate: props.displayTaskDate,
          displayTaskNumber: props.displayTaskNumber,
          hideReadOnlyGlobalMessage: props.hideReadOnlyGlobalMessage,
          mainColor: props.mainColor,
          ...handlers,
          onLongPress: () => setIsSorting(true),
        }}
      />
      <TaskDnDModal
        isVisible={isSorting}
        setDnDModalVisible={setIsSorting}
        tasklistName={tasklist?.name ?? ''}
        taskIds={shownTasks.openIds}
        handleTaskMove={move}
        mainColor={props.mainColor}
        secondaryColor={props.secondaryColor}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  body: { flex: 1 },
  empty: { marginTop: 25, textAlign: 'center', fontSize: fontSizes.XL, color: CV_UI_COLORS.GREY_60 },
});
