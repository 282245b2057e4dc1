/** Removes empty lines around a message, and all but one between two lines. Spaces stay. */
export const normalised = (text: string): string =>
  text.replace(/\n{3,}/g, '\n\n').replace(/^\n+|\n+$/g, '');
