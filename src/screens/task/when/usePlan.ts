import { removeDuration, removeFinish, removeStart } from '@/data/store/tasks/planning.records';
import { PLANNING_MODES } from '@/data/time';
import { t } from '@/i18n';
import { useGlobalMessage } from '@/shell/globalMessage';
import { useApiData } from '@/shell/requests';
import { useOpenTask } from '../openTask';
import { type Component, findObstacle, isComputed } from './planningChecks';

const { START, FINISH, LENGTH } = PLANNING_MODES;
const removals = { [START]: 'removeStart', [FINISH]: 'removeFinish', [LENGTH]: 'removeDuration' } as const;

/** The open task, and what the user can do with one component of its plan. */
export const usePlan = (component: Component) => {
  const { ofTask, task, project, editable } = useOpenTask();
  const { run, isConnected } = useApiData({ modifiers: [removeStart, removeFinish, removeDuration] });
  const globalMessage = useGlobalMessage();
  const canPlan = editable && isConnected && !project.isSchedulingLocked;

  const remove = () => {
    const obstacle = findObstacle(task, component);
    if (!obstacle) return run(removals[component], ofTask);
    if (obstacle === 'links') {
      const message = t('taskDetailModal.whenTab.noUnplanLinkedTaskMessage', { taskName: task.name ?? '' });
      return globalMessage.display({ message });
    }
    globalMessage.say(
      t(`taskDetailModal.whenTab.cannotRemove${component === START ? 'StartDate' : 'Duration'}Message`),
    );
  };

  return {
    component,
    ofTask,
    task,
    project,
    canSet: canPlan && !isComputed(component, task.planningMode),
    /** Only what the task has been given has an hour to change, and can be taken away. */
    canRefine: canPlan && !!task.planningMode?.includes(component),
    remove,
  };
};

export type Plan = ReturnType<typeof usePlan>;
