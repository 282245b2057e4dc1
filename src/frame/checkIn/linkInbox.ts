import { links } from '@/device/network/links';

type Reader = (address: string) => void;

/** Each only once, because whoever waits may scan a code again. */
const kept = new Set<string>();
const keep: Reader = (address) => void kept.add(address);
let reader = keep;

/** Links that come while nobody reads them, because somebody is signing in, are kept. */
export const openLinkInbox = () => links.subscribe((address) => reader(address));

/** Gives those that were kept, and then each that comes. Returns a function that ends it. */
export function readLinks(read: Reader): () => void {
  reader = read;
  const waiting = [...kept];
  kept.clear();
  waiting.forEach(read);
  return () => void (reader = keep);
}
