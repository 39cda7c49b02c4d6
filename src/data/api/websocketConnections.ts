import type { ChannelListener, WebSocketClient } from '@/data/manager/WebSocketClient';

const WORKSPACE = 'workspace';

export const openWorkspaceConnection = (client: WebSocketClient, listener: ChannelListener) =>
  client.open(WORKSPACE, listener);

export const closeWorkspaceConnection = (client: WebSocketClient) => client.close(WORKSPACE);
