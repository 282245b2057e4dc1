/**
 * For a call whose answer must not come from a cache. React Native would add a parameter to the
 * address, which no service has agreed to.
 */
export const uncached: RequestInit = {};
