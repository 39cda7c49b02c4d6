import { pick } from '@/data/api/body';
import type { Store } from '@/data/manager/storeTypes';
import type { Task } from '@/data/model';
import type { Id, Timeslot } from '@/data/model/server';

export const getProjects = ({ root, collections }: Store) =>
  collections.get('projects').getEntities(root.getEntity().projectsIds);

const placeInTime = (slot: Timeslot) => `${slot.date} ${slot.offset} ${slot.unit}`;

function pictureTask(task: Task) {
  const { gantt, name, completion, isImportant, isAnchor, project, assignedMembersIds, labelsIds } = task;
  const { planningMode, isAnytime, length, unit, timelog, timelogInHours, timeOffset } = task;
  const { predecessors, successors, links, ...slots } = gantt;
  return {
    ...{ name, completion, isImportant, isAnchor, project, assignedMembersIds, labelsIds },
    ...{ planningMode, isAnytime, length, unit, timelog, timelogInHours, timeOffset },
    predecessors: [...predecessors].sort(),
    successors: [...successors].sort(),
    slots: Object.entries(slots)
      .flatMap(([end, slot]) => (slot ? `${end}: ${placeInTime(slot)}` : []))
      .sort(),
  };
}

/** Only what is changed on the task itself: a load of its project doesn't bring it. */
const pictureCompleted = (task: Task) => pick(task, ['id', 'name', 'isImportant', 'isAnchor']);

/** What the user sees of a store. Completed tasks count as far as they are known to `known` too. */
export function picture(store: Store, known: Store) {
  const { root, collections } = store;
  const pictureItem = (id: Id): unknown => {
    const { name, color, project, itemsIds } = collections.get('items').getEntity(id)!;
    return { id, color, project, name: project ? undefined : name, inside: itemsIds.map(pictureItem) };
  };
  // Their order is that of the items.
  const inAnyOrder = getProjects(store).sort((one, other) => one.id.localeCompare(other.id));
  const isOpen = (id: Id) => collections.get('tasks').getEntity(id)?.completion !== 100;
  return {
    items: root.getEntity().itemsIds?.map(pictureItem),
    projects: inAnyOrder.map((project) => ({
      id: project.id,
      name: project.name,
      gantt: project.ganttTasksIds?.filter(isOpen).sort(),
      links: collections.get('links').getEntities(project.linksIds),
      tasklists: collections
        .get('tasklists')
        .getEntities(project.tasklistsIds)
        .map(({ id, name, icon, tasksIds, completedTasksIds, completedCount }) => ({
          ...{ id, name, icon, tasksIds, completedCount },
          completed: completedTasksIds
            ?.filter((task) =>
              known.collections.get('tasklists').getEntity(id)?.completedTasksIds?.includes(task),
            )
            .sort()
            .map((task) => pictureCompleted(collections.get('tasks').getEntity(task)!)),
          tasks: collections.get('tasks').getEntities(tasksIds).map(pictureTask),
        })),
    })),
  };
}
