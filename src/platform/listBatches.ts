/** Phones draw the next rows of a `FlatList` by the clock anyway. */
export const drawListsPromptly = () => {};
