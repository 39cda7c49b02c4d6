import { taskRoute } from '@/shell/routes';
import { RouteLink } from '../basics/RouteLink';
import type { TouchableProps } from '../basics/Touchable';
import type { ShownTask } from './rowTask';
import type { TaskRowProps } from './taskRowProps';

/** What a row hands on to the task that it opens. */
export type Opening = Pick<TaskRowProps, 'isFromProject' | 'hideReadOnlyGlobalMessage'>;

interface TaskLinkProps extends TouchableProps {
  task: ShownTask;
  opening: Opening;
  /** The part of the task to open. */
  tab?: 'who' | 'when';
}

export const TaskLink = ({ task, opening, tab, ...props }: TaskLinkProps) => {
  const { getPathname } = tab ? taskRoute.children[tab] : taskRoute;
  const { isFromProject = false, hideReadOnlyGlobalMessage = false } = opening;
  return (
    <RouteLink
      to={getPathname({ projectId: task.project, taskId: task.id })}
      needsConnection
      replace={isFromProject}
      state={{ hideReadOnlyGlobalMessage, isFromProject }}
      {...props}
    />
  );
};
