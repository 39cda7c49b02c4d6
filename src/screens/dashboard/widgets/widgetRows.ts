import { selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import type { Id } from '@/data/model/server';
import { getWidgetTasks } from '@/data/store/accounts/widgets';
import { getFlatItems } from '@/data/store/projects/items.records';
import { EXTENDED_ROW_HEIGHT, ROW_HEIGHT } from '@/ui/tasks/sizes';
import { hasPictos } from '@/ui/tasks/taskLook';

/** A widget's tasks, each with the item of its project. */
export const getWidgetRows = selector(({ store, param }: { store: Store; param: { tasksIds: Id[] } }) => {
  const items = new Map(getFlatItems.select({ store, param: {} }).items.map((item) => [item.project, item]));
  const rows = getWidgetTasks(store, param).map((task) => {
    const item = items.get(task.project);
    const height = item && hasPictos(task, { isDashboard: true }) ? EXTENDED_ROW_HEIGHT : ROW_HEIGHT;
    return { key: task.id, height, item, isTicked: task.completion === 100 };
  });
  return { rows };
});
