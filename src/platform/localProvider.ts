import { isLoopback } from './isLoopback';
import { randomUUID } from './uuid';

const CLOSED_CHECK = 300;

const askInWindow = (serviceOrigin: string, name: string) =>
  new Promise<string | undefined>((resolve) => {
    const state = randomUUID();
    const query = new URLSearchParams({ state, origin: location.origin });
    const popup = open(`${serviceOrigin}/sign-in/${name}/?${query}`, '_blank', 'popup,width=390,height=640');
    if (!popup) return resolve(undefined);

    const end = (code?: string) => {
      clearInterval(watch);
      removeEventListener('message', hear);
      popup.close();
      resolve(code);
    };
    const hear = ({ origin, data }: MessageEvent) => {
      if (origin === serviceOrigin && data?.state === state) end(data.code);
    };
    const watch = setInterval(() => popup.closed && end(), CLOSED_CHECK);
    addEventListener('message', hear);
  });

/** The browser's way to a provider's code: a page of the local service that asks who the user is. */
export const localProvider = (serviceOrigin: string, name: string) =>
  isLoopback(serviceOrigin) ? { getCode: () => askInWindow(serviceOrigin, name) } : undefined;
