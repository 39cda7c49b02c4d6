/** A page gets its links behind the "#" of its address. */
export const watchLinks = async (_open: (url: string) => void) => {};
