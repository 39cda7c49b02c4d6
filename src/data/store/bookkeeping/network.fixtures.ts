import type { App } from '@/testing/signedIn';

export const fates = ['accepted', 'refused', 'lost', 'answer lost'] as const;
export type Fate = (typeof fates)[number];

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
      if (fate === 'refused' && init?.method !== 'GET')
        return Response.json({ message: 'No' }, { status: 400 });
      const answer = await fetch(address, init);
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
