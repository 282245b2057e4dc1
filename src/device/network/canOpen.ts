/** Addresses come from files and chats: only these kinds leave the app. */
const SCHEMES = ['http:', 'https:', 'mailto:', 'tel:'];

export const canOpen = (address: string): boolean =>
  SCHEMES.some((scheme) => address.toLowerCase().startsWith(scheme));
