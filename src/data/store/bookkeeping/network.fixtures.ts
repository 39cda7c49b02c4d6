import type { App } from '@/testing/signedIn';

/** A gateway turns a request away before the service has seen it, and gives up on one that the service goes on to do. */
export const fates = ['accepted', 'refused', 'lost', 'answer lost', 'turned away', 'given up'] as const;
export type Fate = (typeof fates)[number];

const gatewayPage = (status: number) => new Response('<h1>No answer</h1>', { status });

const pause = () => new Promise((resolve) => setImmediate(resolve));

/** Holds every request and every answer on its way until it is told to move, so that all can overtake each other. */
export function holdNetwork({ network }: App) {
  const { fetch } = network;
  const underWay: (() => unknown)[] = [];
  const coming: Fate[] = [];

  network.fetch = (address, init) => {
    const fate = coming.shift() ?? 'accepted';
    const { promise, resolve, reject } = Promise.withResolvers<Response>();
    const serve = async () => {
      if (fate === 'lost') return undefined;
      if (fate === 'turned away') return gatewayPage(502);
      if (fate === 'refused' && init?.method !== 'GET')
        return Response.json({ message: 'No' }, { status: 400 });
      const answer = await fetch(address, init);
      if (fate === 'given up') return gatewayPage(504);
      return fate === 'answer lost' ? undefined : answer;
    };
    underWay.push(async () => {
      const answer = await serve();
      underWay.push(() => (answer ? resolve(answer) : reject(new TypeError('Failed to fetch'))));
    });
    return promise;
  };

  /** Lets one request reach the service, or one answer the client. */
  const move = async (index: number) => {
    await underWay.splice(index % underWay.length, 1)[0]?.();
    await pause();
  };
  const finish = async () => {
    await pause();
    while (underWay.length > 0) await move(0);
  };
  return {
    move,
    finish,
    /** Says what becomes of the next request that leaves. */
    decide: (fate: Fate) => coming.push(fate),
    release: async () => {
      await finish();
      network.fetch = fetch;
    },
  };
}
