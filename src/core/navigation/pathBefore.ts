/**
 * The path that the viewer came from. `lastLocations` may already end with the current path, which
 * doesn't count.
 */
export const pathBefore = (lastLocations: string[], here: string): string =>
  lastLocations.at(lastLocations.at(-1) === here ? -2 : -1) ?? '';
