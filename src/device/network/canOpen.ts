/** Anybody can write an address into a chat, so the app opens only these kinds. */
const SCHEMES = ['http:', 'https:', 'mailto:', 'tel:'];

export const canOpen = (address: string): boolean =>
  SCHEMES.some((scheme) => address.toLowerCase().startsWith(scheme));
