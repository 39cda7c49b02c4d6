/** The phones' `fetch` ignores its `cache` option: their HTTP caches go by this. */
export const uncachedHeaders: Record<string, string> = { 'Cache-Control': 'no-cache, no-store' };
