const RUN = String.raw`[^<>()[\].,;:\s@"]+`;
const LAST_LABEL = String.raw`[^<>()[\].,;:\s@"]{2,}`;
const ADDRESS = new RegExp(
  String.raw`^(?:${RUN}(?:\.${RUN})*|".+")@(?:${RUN}\.)+${LAST_LABEL}$`,
  'i',
);

export const isEmailAddress = (text: string): boolean => ADDRESS.test(text);

/**
 * Where the mail arrives: "milo+mor@…" is delivered to "milo@…", and so is an address in quotes or
 * wide letters.
 */
export const mailboxOf = (address: string): string =>
  address
    .normalize('NFKC')
    .toLowerCase()
    .replace(/^"(.*)"(?=@)/, '$1')
    .replace(/^([^+@]*)\+[^@]*(?=@)/, '$1');

/** One space may be a mistake. Two mean that it isn't an address. */
export const withoutFirstBlank = (text: string): string => text.replace(' ', '');

/** Show no error while an address has only just begun. */
export const isWorthAnError = (text: string): boolean => text.length > 5;
