import type { Ref } from 'react';
import { type FlatListProps, FlatList as SystemFlatList } from 'react-native';

export type FlatListInstance<Item> = SystemFlatList<Item>;

/** Like `ScrollView`, it leaves a press to what is pressed while the keyboard is open. */
export const FlatList = <Item,>(props: FlatListProps<Item> & { ref?: Ref<FlatListInstance<Item>> }) => (
  <SystemFlatList {...props} keyboardShouldPersistTaps="handled" />
);
