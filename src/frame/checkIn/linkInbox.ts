import { links } from '@/device/network/links';

type Reader = (address: string) => void;

const kept: string[] = [];
let reader: Reader = (address) => void kept.push(address);

/** Links that come while nobody reads them, because somebody is signing in, are kept. */
export const openLinkInbox = () => links.subscribe((address) => reader(address));

/** Gives those that were kept, and then each that comes. Returns a function that ends it. */
export function readLinks(read: Reader): () => void {
  reader = read;
  kept.splice(0).forEach(read);
  return () => void (reader = (address) => void kept.push(address));
}
