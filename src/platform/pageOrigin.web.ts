/** The service serves the built page itself; in development the page comes from the bundler. */
export const pageOrigin = (): string | undefined =>
  process.env.NODE_ENV === 'production' ? globalThis.location?.origin : undefined;
