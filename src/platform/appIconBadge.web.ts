/** A page has no icon to write on. */
export const setAppIconBadge = (_count: number) => {};
