import { StyleSheet, View } from 'react-native';
import { selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import type { Id } from '@/data/model/server';
import { useSelectors } from '@/shell/requests';
import { HeaderLayout } from '@/ui/header/HeaderLayout';
import { ModalWindow } from '@/ui/modals/ModalWindow';
import { fontSizes } from '@/ui/theme';
import type { Move } from './dragging';
import { SortableList } from './SortableList';
import { SORTABLE_ROW_HEIGHT, SortableRow } from './SortableRow';
import type { SortHandlers } from './useDrag';

const getTaskName = selector(({ store, param }: { store: Store; param: Id }) => ({
  name: store.collections.get('tasks').getEntity(param)?.name ?? '',
}));

interface TaskDnDRowProps {
  taskId: Id;
  mainColor: string;
  sortHandlers?: SortHandlers;
}

const TaskDnDRow = ({ taskId, mainColor, sortHandlers }: TaskDnDRowProps) => {
  const { name } = useSelectors([getTaskName(taskId)]);
  return <SortableRow name={name} color={mainColor} sortHandlers={sortHandlers} />;
};

interface TaskDnDModalProps {
  isVisible: boolean;
  setDnDModalVisible: (isVisible: boolean) => void;
  tasklistName: string;
  taskIds: readonly Id[];
  handleTaskMove: (move: Move & { id: Id }) => void;
  mainColor: string;
  secondaryColor: string;
}

/** The tasks of a list as plain boxes, to be dragged into another order. It stays open for the next move. */
export const TaskDnDModal = ({
  isVisible,
  setDnDModalVisible,
  tasklistName,
  taskIds,
  handleTaskMove,
  mainColor,
  secondaryColor,
}: TaskDnDModalProps) => {
  const close = () => setDnDModalVisible(false);
  return (
    <ModalWindow aria-label={tasklistName} isVisible={isVisible} onRequestClose={close}>
      <HeaderLayout
        headerTitle={tasklistName}
        leftIconName="arrow-back"
        leftIconFontSize={fontSizes.XXXXL}
        onLeftPress={close}
        mainColor={mainColor}
        secondaryColor={secondaryColor}
      >
        <View style={styles.list}>
          <SortableList
            ids={taskIds}
            rowHeight={SORTABLE_ROW_HEIGHT}
            onRowMoved={handleTaskMove}
            renderRow={(taskId, sortHandlers) => (
              <TaskDnDRow taskId={taskId} mainColor={mainColor} sortHandlers={sortHandlers} />
            )}
          />
        </View>
      </HeaderLayout>
    </ModalWindow>
  );
};

const styles = StyleSheet.create({ list: { flex: 1, marginTop: 10 } });
