/** Phones have no address bar. */
export const watchPageAddress = (_open: (place: string) => void) => {};
