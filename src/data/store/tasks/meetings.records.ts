import type { OfTask } from '@/data/api/sharedPaths';
import type { MeetingFields } from '@/data/api/taskDetails';
import * as taskDetailsApi from '@/data/api/taskDetails';
import { modifier, type RequestContext } from '@/data/manager/records';
import type { Id } from '@/data/model/server';

interface OfMeeting extends OfTask {
  meetingId: Id;
}

export const createMeeting = modifier({
  requestName: 'createMeeting',
  modify: ({ clients, param }: RequestContext<OfTask & MeetingFields>) =>
    taskDetailsApi.createTaskMeeting(clients.restClient, param.projectId, param.taskId, param),
  onSuccess: ({ store: { collections }, response, param }) => {
    if (!response) return;
    collections.get('taskMeetings').setEntity(response.result);
    collections.get('tasks').updateEntity({ id: param.taskId, meetingId: response.result.id });
  },
});

export const updateMeeting = modifier({
  requestName: 'updateMeeting',
  modify: ({ clients, param }: RequestContext<OfMeeting & MeetingFields>) =>
    taskDetailsApi.updateTaskMeeting(
      clients.restClient,
      param.projectId,
      param.taskId,
      param.meetingId,
      param,
    ),
  onSuccess: ({ store, response }) =>
    response && store.collections.get('taskMeetings').setEntity(response.result),
});

export const deleteMeeting = modifier({
  requestName: 'deleteMeeting',
  modify: ({ clients, param }: RequestContext<OfMeeting>) =>
    taskDetailsApi.deleteTaskMeeting(clients.restClient, param.projectId, param.taskId, param.meetingId),
  onSuccess: ({ store, param }) =>
    store.collections.get('tasks').updateEntity({ id: param.taskId, meetingId: null }),
});
