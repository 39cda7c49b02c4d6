import { selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import { getFlatItems, type ItemView } from '@/data/store/projects/items.records';

interface Context {
  store: Store;
  param?: { withFolders?: boolean };
}

/** No items at all until the workspace is loaded: an empty list would invite to a first project. */
export const getItems = selector(({ store, param }: Context): { items?: ItemView[] } =>
  store.root.getEntity().itemsIds ? getFlatItems.select({ store, param }) : {},
);
