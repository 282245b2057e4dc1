const RUN = String.raw`[^<>()[\].,;:\s@"]+`;
const LAST_LABEL = String.raw`[^<>()[\].,;:\s@"]{2,}`;
const ADDRESS = new RegExp(
  String.raw`^(?:${RUN}(?:\.${RUN})*|".+")@(?:${RUN}\.)+${LAST_LABEL}$`,
  'i',
);

export const isEmailAddress = (text: string): boolean => ADDRESS.test(text);

/**
 * Returns the same text for addresses that lead to the same mailbox, such as "milo+mor@…" and
 * "milo@…". Quotes and full-width letters make no difference either.
 */
export const mailboxOf = (address: string): string =>
  address
    .normalize('NFKC')
    .toLowerCase()
    .replace(/^"(.*)"(?=@)/, '$1')
    .replace(/^([^+@]*)\+[^@]*(?=@)/, '$1');

/**
 * Removes one space from an address or a username, because it may be a slip. With more spaces, the
 * text stays invalid.
 */
export const withoutFirstBlank = (text: string): string => text.replace(' ', '');

/** A text of a few letters is only the beginning of an address, so show no error for it. */
export const isWorthAnError = (text: string): boolean => text.length > 5;
