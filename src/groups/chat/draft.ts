/** No empty lines around a message, and never two in a row within it. Blanks stay as typed. */
export const normalised = (text: string): string =>
  text.replace(/\n{3,}/g, '\n\n').replace(/^\n+|\n+$/g, '');

/** What the field keeps once a text has left: whatever was typed meanwhile. */
export const withoutSent = (field: string, sent: string): string => field.replace(sent, '');
