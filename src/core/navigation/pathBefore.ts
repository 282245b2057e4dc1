/**
 * Where the viewer came from. The present path joins the list after the first drawing, which a
 * late screen has missed.
 */
export const pathBefore = (lastLocations: string[], here: string): string =>
  lastLocations.at(lastLocations.at(-1) === here ? -2 : -1) ?? '';
