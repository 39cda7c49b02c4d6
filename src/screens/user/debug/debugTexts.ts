import { isNewer, readVersion } from '@/shell/update/versions';

export const MISSING = '—';

export const writeFlag = (isSet: boolean) => (isSet ? 'True' : 'False');

/** Whether the store's version would bring the page that asks for an update. */
export const updateVerdict = (storeVersion: string | undefined, appVersion: string | undefined) =>
  storeVersion?.includes('.') && appVersion?.includes('.')
    ? writeFlag(isNewer(readVersion(storeVersion), readVersion(appVersion)))
    : MISSING;

/** Leaves out what contains itself. */
export const writeJson = (payload: unknown) => {
  const ancestors: unknown[] = [];
  return JSON.stringify(payload, function (this: unknown, _, value) {
    ancestors.length = ancestors.indexOf(this) + 1;
    if (typeof value === 'bigint' || ancestors.includes(value)) return undefined;
    ancestors.push(value);
    return value;
  });
};
