const RUN = String.raw`[^\s()<>[\]\\.,;:@"]+`;
const LOCAL = String.raw`${RUN}(?:\.${RUN})*|".+"`;
const DOMAIN = String.raw`\[\d{1,3}(?:\.\d{1,3}){3}\]|(?:[a-zA-Z\d-]+\.)+[a-zA-Z]{2,}`;
const ADDRESS = new RegExp(`^(?:${LOCAL})@(?:${DOMAIN})$`);

/** Not the rule of the sign-in, which has to let in whatever address an account has. */
export const isNewAddress = (text: string): boolean => ADDRESS.test(text);

export const isCode = (text: string): boolean => /^\d{1,6}$/.test(text);

/** What follows the last slash of a mailed link; shorter links lead elsewhere. */
export const codeIn = (link: string): string | null =>
  link.length > 40 ? link.slice(link.lastIndexOf('/') + 1) : null;
