import type { Store } from '@/data/manager/storeTypes';
import type { BuzzSetting, Id } from '@/data/model/server';
import { withChangedEntry, withEntries, withoutEntries } from '../entryLists';

type Change = (settings: BuzzSetting[] | undefined) => BuzzSetting[];

/** The settings of a project are kept with the project, those of a member with the account. */
function handlersFor(key: 'projects' | 'accounts') {
  const write = ({ collections }: Store, id: Id, change: Change) =>
    collections
      .get(key)
      .updateEntity({ id, buzzSettings: change(collections.get(key).getEntity(id)?.buzzSettings) });
  return {
    add: (store: Store, entityId: Id, added: readonly BuzzSetting[]) =>
      write(store, entityId, (settings) => withEntries(settings, added)),
    update: (store: Store, entityId: Id, settingId: Id, onlyTaskAssigned: boolean) =>
      write(store, entityId, (settings) => withChangedEntry(settings, settingId, { onlyTaskAssigned })),
    remove: (store: Store, entityId: Id, settingIds: readonly Id[]) =>
      write(store, entityId, (settings) => withoutEntries(settings, settingIds)),
  };
}

export const {
  add: handleAddProjectBuzzsSettings,
  update: handleUpdateProjectBuzzSettingOnlyAssignedTask,
  remove: handleDeleteProjectBuzzsSettings,
} = handlersFor('projects');

export const {
  add: handleAddMemberBuzzsSettings,
  update: handleUpdateMemberBuzzSettingOnlyAssignedTask,
  remove: handleDeleteMemberBuzzsSettings,
} = handlersFor('accounts');
