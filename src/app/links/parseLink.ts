import { decoded } from '@/shell/decoded';
import type { LinkArgs } from '@/shell/linkState';

export interface DeepLink {
  path: string;
  args: LinkArgs;
}

const argsOf = (query: string): LinkArgs => {
  const args = new Map<string, string>();
  for (const piece of query.split('&')) {
    const [key = '', value] = piece.split('=');
    if (value === undefined) args.delete(key);
    else args.set(key, key === 'email' ? decoded(value) : value);
  }
  return Object.fromEntries(args);
};

/** Reads `scheme://path/?key=value&…`. */
export const parseLink = (url: string): DeepLink | undefined => {
  const [, body] = url.split('://');
  if (body === undefined) return undefined;
  const [path = '', query = ''] = body.split('/?');
  return { path, args: argsOf(query) };
};
