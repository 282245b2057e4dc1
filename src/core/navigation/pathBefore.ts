/** The path that the viewer came from. `lastLocations` may or may not have the current path yet. */
export const pathBefore = (lastLocations: string[], here: string): string =>
  lastLocations.at(lastLocations.at(-1) === here ? -2 : -1) ?? '';
