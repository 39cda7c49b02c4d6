import type { Id, LocalStorageData } from '@/data/model/server';

const ownValue = (values: Record<string, unknown> | null | undefined, key: string) =>
  values && Object.hasOwn(values, key) ? (values[key] ?? null) : null;

/** The value of an option for a project; without a project, all of the option's values. */
export const getLocalStorageDbData = (
  localStorageData: LocalStorageData | null | undefined,
  option: string,
  projectId?: Id | null,
): unknown => {
  const values = ownValue(localStorageData, option) as LocalStorageData[string] | null;
  return projectId == null ? values : ownValue(values, projectId);
};

type Run = (
  requestName: 'updateLocalStorageData',
  param: { localStorageData: LocalStorageData },
) => Promise<unknown>;

/** Writes one value. The service replaces an option as a whole, so those of the other projects go along. */
export const setLocalStorageDbData = (
  localStorageData: LocalStorageData | null | undefined,
  option: string,
  projectId: Id,
  value: unknown,
  run: Run,
) => {
  if (getLocalStorageDbData(localStorageData, option, projectId) === value) return;
  const values = { ...localStorageData?.[option], [projectId]: value };
  run('updateLocalStorageData', { localStorageData: { [option]: values } });
};
