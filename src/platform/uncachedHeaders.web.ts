/** The browser goes by the `cache` option; a header would need the consent of every other origin. */
export const uncachedHeaders: Record<string, string> = {};
