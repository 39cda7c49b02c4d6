/** Phones have no page that could say where the service is. */
export const pageOrigin = (): string | undefined => undefined;
