type Versions = Record<string, number | string>;

/** Versions by season; the stored state of an older app holds a single number in their place. */
export const versionsOf = ({ version }: { version: Versions }): Versions =>
  version && typeof version === 'object' ? version : {};
