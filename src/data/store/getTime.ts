/** For `store.once`: the time at which a change was made. */
export const getTime = () => new Date().toISOString();
