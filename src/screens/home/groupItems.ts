import type { ItemView } from '@/data/store/projects';

type Item = Pick<ItemView, 'project' | 'parentItemId'>;

export interface ItemGroup<Shown = ItemView> {
  folder?: Shown;
  projects: Shown[];
}

/** Each folder has a group for its projects; projects outside of folders share one with their neighbours. */
export const groupItems = <Shown extends Item>(items: readonly Shown[]) => {
  const groups: ItemGroup<Shown>[] = [];
  for (const item of items) {
    const group = groups.at(-1);
    if (!item.project) groups.push({ folder: item, projects: [] });
    else if (group && (item.parentItemId || !group.folder)) group.projects.push(item);
    else groups.push({ projects: [item] });
  }
  return groups;
};
