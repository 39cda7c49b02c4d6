import { emma } from '@/testing/signedIn';
import { moveTask } from '../../projects/tasklists.records';
import { updateTaskCompletion, updateTaskIsImportant } from '../../tasks/completion.records';
import { renameTask, updateTaskIsAnchor } from '../../tasks/fields.records';
import {
  createAssignedMember,
  removeAllAssignedMembers,
  removeAssignedMember,
} from '../../tasks/members.records';
import { createNewTask, deleteTask, duplicateTask, moveTaskToProject } from '../../tasks/tasks.records';
import type { Domain } from '../histories.fixtures';
import { getProjects } from '../picture.fixtures';

export const tasks: Domain = {
  changes: {
    complete: ({ modify, choose, chooseTask }) =>
      modify(updateTaskCompletion, { ...chooseTask().ofTask, completionRate: choose([100, 0, 40]) }),
    mark: ({ modify, chooseTask }) => {
      const { task, ofTask } = chooseTask();
      return modify(updateTaskIsImportant, { ...ofTask, isImportant: !task.isImportant });
    },
    renameTask: ({ modify, chooseTask, name }) =>
      modify(renameTask, { ...chooseTask().ofTask, newTaskName: name() }),
    anchor: ({ modify, chooseTask }) => {
      const { task, ofTask } = chooseTask();
      return modify(updateTaskIsAnchor, { ...ofTask, isAnchor: !task.isAnchor });
    },
    createTask: ({ modify, chooseList, name }) => {
      const { projectId, tasklistId } = chooseList();
      return modify(createNewTask, { projectId, tasklistId, newTaskName: name() });
    },
    copyTask: ({ modify, chooseTask }) => {
      const { projectId, taskId } = chooseTask().ofTask;
      return modify(duplicateTask, { projectId, duplicateTaskId: taskId });
    },
    deleteTask: ({ modify, chooseTask }) => modify(deleteTask, chooseTask().ofTask),
    moveTask: ({ modify, collections, choose, chooseTask }) => {
      const { task, tasklistsIds, ofTask } = chooseTask();
      const tasklist = choose(collections.get('tasklists').getEntities(tasklistsIds));
      const others = (tasklist.tasksIds ?? []).filter((id) => id !== task.id);
      const first = task.completion === 100 ? others.length : 0;
      const places = task.completion === 100 ? (tasklist.completedTasksIds ?? []) : others;
      const position = first + choose([...places.keys(), places.length]);
      return modify(moveTask, {
        projectId: ofTask.projectId,
        moveFrom: { task },
        moveTo: { tasklist, position },
      });
    },
    moveTaskAway: ({ store, modify, choose, chooseTask }) => {
      const { ofTask } = chooseTask();
      const target = choose(getProjects(store).filter(({ id }) => id !== ofTask.projectId));
      return modify(moveTaskToProject, { ...ofTask, targetProjectId: target.id });
    },
    assign: ({ modify, collections, choose, chooseTask }) => {
      const { membersIds } = collections.get('accounts').getEntity(emma.account)!;
      return modify(createAssignedMember, { ...chooseTask().ofTask, memberId: choose(membersIds) });
    },
    unassign: ({ modify, collections, choose, chooseTask }) => {
      const { task, ofTask } = chooseTask();
      const member = choose(collections.get('members').getEntities(task.assignedMembersIds));
      return modify(removeAssignedMember, { ...ofTask, member });
    },
    unassignAll: ({ modify, chooseTask }) => modify(removeAllAssignedMembers, chooseTask().ofTask),
  },
};
