import { oneOf, read, text } from '../http/body';
import { malformed } from '../http/refusals';
import { open, signed } from '../http/requests';

const encoder = new TextEncoder();

export const pushRequests = [
  signed('POST auth/registration-token/', ({ user, body }) => {
    const { key, platform } = read(body, { key: text, platform: oneOf('android', 'ios', 'web') });
    if (!key || !platform) throw malformed('key and platform are missing');
    user.pushKeys = [...user.pushKeys.filter((known) => known.key !== key), { key, platform }];
    return undefined;
  }),

  // In place of a messaging service: a browser listens here under its token.
  open('GET push/:key/', ({ state, path }) => {
    const listener = { key: path.key, send: (_message: object) => {} };
    const events = new ReadableStream({
      start: (stream) => {
        listener.send = (message) => stream.enqueue(encoder.encode(`data: ${JSON.stringify(message)}\n\n`));
        state.pushListeners.add(listener);
        stream.enqueue(encoder.encode(':\n\n'));
      },
      cancel: () => void state.pushListeners.delete(listener),
    });
    return new Response(events, { headers: { 'Content-Type': 'text/event-stream' } });
  }),
];
