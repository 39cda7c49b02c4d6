import type { ScrollViewInstance } from 'react-native';

export const hasMouse: boolean = false;

/** Lets a mouse drag pages sideways, until the returned function is called. Phones do that by themselves. */
export const dragPagesByMouse =
  (_pages: ScrollViewInstance, _onBegin: () => void, _onDrop: (page: number) => void) => () => {};
