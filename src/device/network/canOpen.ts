/** Addresses come from files and chats, so only these kinds are opened. */
const SCHEMES = ['http:', 'https:', 'mailto:', 'tel:'];

export const canOpen = (address: string): boolean =>
  SCHEMES.some((scheme) => address.toLowerCase().startsWith(scheme));
