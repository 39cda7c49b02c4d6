import { closeWorkspaceConnection, openWorkspaceConnection } from '@/data/api/websocketConnections';
import type { ConnectionRecord } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import { type ChannelMessage, WebSocketClient } from '@/data/manager/WebSocketClient';
import type { Project } from '@/data/model/server';
import { addNewProject } from '../projects/projects';

export { WebSocketClient };

const { models, actions } = WebSocketClient.envelope;

/** What this session has done is in the store already. */
export const isMessageToBeHandled = ({ store, message }: { store: Store; message: ChannelMessage }) =>
  message.sender !== store.root.getEntity().sessionId;

/** Brings the projects that other sessions create. It stays closed in a build without a websocket client. */
export const workspaceConnection: ConnectionRecord<ChannelMessage> = {
  connectionName: 'workspaceConnection',
  open: ({ clients: { websocketClient }, onReceive, onError }) =>
    websocketClient && openWorkspaceConnection(websocketClient, { onMessage: onReceive, onError }),
  close: ({ clients: { websocketClient } }) => websocketClient && closeWorkspaceConnection(websocketClient),
  onReceive: ({ store, message }) => {
    if (!isMessageToBeHandled({ store, message })) return false;
    if (message.model !== models.PROJECT || message.action !== actions.CREATE) return false;
    addNewProject(store, message.instance as Project);
    return true;
  },
};
