/**
 * Tells the browser's `fetch` to skip its cache, both when asking and when storing the answer.
 */
export const uncached: RequestInit = { cache: 'no-store' };
