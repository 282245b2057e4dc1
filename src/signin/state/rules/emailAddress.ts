const RUN = String.raw`[^<>()[\].,;:\s@"]+`;
const LAST_LABEL = String.raw`[^<>()[\].,;:\s@"]{2,}`;
const ADDRESS = new RegExp(
  String.raw`^(?:${RUN}(?:\.${RUN})*|".+")@(?:${RUN}\.)+${LAST_LABEL}$`,
  'i',
);

export const isEmailAddress = (text: string): boolean => ADDRESS.test(text);

/** A slip of the thumb is forgiven; two blanks mean that something else was meant. */
export const withoutFirstBlank = (text: string): string => text.replace(' ', '');

/** Nobody is told off for an address that has hardly begun. */
export const isWorthAnError = (text: string): boolean => text.length > 5;
