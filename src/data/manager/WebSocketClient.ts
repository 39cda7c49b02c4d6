/** What the service says has happened to an entity. */
export interface ChannelMessage {
  /** The id of the session that has caused it. */
  sender: string;
  action: string;
  model: string;
  /** The entity as the REST API gives it. */
  instance: unknown;
}

export interface ChannelListener {
  onMessage: (message: ChannelMessage) => void;
  onError: (error: unknown) => void;
}

/** The live channels of the service: a socket for each, with messages in JSON. */
export class WebSocketClient {
  static readonly envelope = { models: { PROJECT: 'project' }, actions: { CREATE: 'create' } } as const;

  readonly #origin: string;
  readonly #sockets = new Map<string, WebSocket>();
  #token: string | undefined;

  constructor({ origin }: { origin: string }) {
    this.#origin = origin;
  }

  setToken(token: string) {
    this.#token = token;
  }

  /** Nothing more is heard for a user who has gone. */
  clearToken() {
    this.#token = undefined;
    for (const channel of [...this.#sockets.keys()]) this.close(channel);
  }

  open(channel: string, { onMessage, onError }: ChannelListener) {
    this.close(channel);
    const socket = new WebSocket(`${this.#origin}/${channel}/`);
    this.#sockets.set(channel, socket);
    // In the address the token would end up in logs.
    socket.onopen = () => socket.send(JSON.stringify({ token: this.#token }));
    socket.onerror = onError;
    socket.onmessage = ({ data }) => {
      try {
        onMessage(JSON.parse(data));
      } catch (error) {
        onError(error);
      }
    };
  }

  close(channel: string) {
    const socket = this.#sockets.get(channel);
    if (!socket) return;
    this.#sockets.delete(channel);
    socket.onerror = null;
    socket.onmessage = null;
    socket.close();
  }
}
