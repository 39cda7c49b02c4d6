import { selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import { permissionLevel, permissionsRead } from '@/data/model';
import type { Id } from '@/data/model/server';
import { getFlatItems } from '@/data/store/projects/items.records';
import { byLabel } from '@/i18n/alphabet';
import type { Owner } from '../owner';

const closedLevels = [...permissionsRead, permissionLevel.limitedWrite];

/** The projects in which the user may add something for the agenda's owner. */
export const getProjectOptions = selector(
  ({ store, param: { owner, onlyPro } }: { store: Store; param: { owner: Owner; onlyPro?: boolean } }) => ({
    projectOptions: getFlatItems
      .select({ store, param: undefined })
      .items.filter(
        ({ profileType, projectIsPro, members }) =>
          !closedLevels.includes(profileType) &&
          (!onlyPro || projectIsPro) &&
          (owner.isUser || members.some(({ memberId }) => memberId === owner.memberId)),
      )
      .map(({ project, projectName }) => ({ value: project as Id, label: projectName })),
  }),
);

export const toSortedOptions = (named: readonly { id: Id; name?: string | null }[]) =>
  named.map(({ id, name }) => ({ value: id, label: name ?? '' })).sort(byLabel);
