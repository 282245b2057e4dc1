const RUN = String.raw`[^\s()<>[\]\\.,;:@"]+`;
const LOCAL = String.raw`${RUN}(?:\.${RUN})*|".+"`;
const DOMAIN = String.raw`\[\d{1,3}(?:\.\d{1,3}){3}\]|(?:[a-zA-Z\d-]+\.)+[a-zA-Z]{2,}`;
const ADDRESS = new RegExp(`^(?:${LOCAL})@(?:${DOMAIN})$`);

/** Stricter than at the sign-in, which must accept every address that an account may have. */
export const isValidAddress = (text: string): boolean => ADDRESS.test(text);

export const isCode = (text: string): boolean => /^\d{1,6}$/.test(text);

/**
 * The code at the end of a link from a mail. Other links that open the app arrive here too. One
 * with at most 40 characters can't be from a mail, so it gives null.
 */
export const codeIn = (link: string): string | null =>
  link.length > 40 ? link.slice(link.lastIndexOf('/') + 1) : null;
