import { StyleSheet, View } from 'react-native';
import { selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import type { Id } from '@/data/model/server';
import { moveTask } from '@/data/store/projects/tasklists.records';
import { t } from '@/i18n';
import { useModifier, useSelectors } from '@/shell/requests';
import { ModalScreen } from '@/ui/modals/ModalScreen';
import type { ShownTasks } from '../shownTasks';
import type { Move } from './dragging';
import { SortableList } from './SortableList';
import { SORTABLE_ROW_HEIGHT, SortableRow, type Sorting } from './SortableRow';
import { getPositionInList } from './taskPosition';

const getTaskName = selector(({ store, param }: { store: Store; param: Id }) => ({
  name: store.collections.get('tasks').getEntity(param)?.name ?? '',
}));

interface TaskDnDRowProps {
  taskId: Id;
  sorting?: Sorting;
}

const TaskDnDRow = ({ taskId, sorting }: TaskDnDRowProps) => {
  const { name } = useSelectors([getTaskName(taskId)]);
  return <SortableRow name={name} sorting={sorting} />;
};

interface TaskDnDModalProps {
  projectId: Id;
  shownTasks: ShownTasks;
  isVisible: boolean;
  setDnDModalVisible: (isVisible: boolean) => void;
}

/** The open tasks of a list as plain boxes, to be dragged into another order. It stays open for the next move. */
export const TaskDnDModal = (props: TaskDnDModalProps) => {
  const { projectId, isVisible, setDnDModalVisible } = props;
  const { tasklist, openIds } = props.shownTasks;
  const { run } = useModifier(moveTask);
  const close = () => setDnDModalVisible(false);

  const handleTaskMove = ({ id, from, to }: Move & { id: Id }) => {
    if (!tasklist) return;
    const position = getPositionInList(tasklist.tasksIds ?? [], openIds, { from, to });
    const moveFrom = { task: { id, completion: 0 } };
    run({ projectId, moveFrom, moveTo: { tasklist, position } });
  };

  return (
    <ModalScreen
      title={tasklist?.name ?? t('accessibility.orderTasksLabel')}
      isVisible={isVisible}
      closeIcon="arrow-back"
      onClose={close}
      scrolls={false}
    >
      <View style={styles.list}>
        <SortableList
          ids={openIds}
          rowHeight={SORTABLE_ROW_HEIGHT}
          onRowMoved={handleTaskMove}
          renderRow={(taskId, sorting) => <TaskDnDRow taskId={taskId} sorting={sorting} />}
        />
      </View>
    </ModalScreen>
  );
};

const styles = StyleSheet.create({ list: { flex: 1, marginTop: 10 } });
