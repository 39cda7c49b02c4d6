/** A page gets its links behind the "#" of its address. */
export const takeLaunchLink = async (_open: (url: string) => void) => {};
export const watchLinks = (_open: (url: string) => void) => {};
