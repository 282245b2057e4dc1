import { inOrder } from '@/core/values/inOrder';
import { links } from '@/device/network/links';
import { foreground } from '@/device/system/foreground';
import { codeIn } from './checkInCodes';

type Reader = (code: string) => void;

/** Links that came while nobody read them, because somebody was signing in. */
const kept = new Set<string>();
let reader: Reader | undefined;

function read(addresses: string[]) {
  addresses.forEach(links.take);
  // Each code only once, because somebody who waits for the sign-in may scan it again.
  new Set(addresses.map((address) => codeIn(address)!)).forEach((code) => reader?.(code));
}

function receive(address: string) {
  if (!codeIn(address)) return;
  if (reader) read([address]);
  else kept.add(address);
}

/** Receives the codes that viewers scan. Returns a function that ends it. */
export function openLinkInbox(): () => void {
  const inTurn = inOrder();
  // At a start the app may be reported as in front several times. Look one after the other, so that
  // no link is used twice.
  const look = () =>
    void inTurn(async () => {
      const address = await links.opener();
      if (address) receive(address);
    }).catch(() => {});
  look();
  const ends = [
    links.subscribe(receive),
    // Androids may close the app's window, but not its code. A link then opens a new window.
    foreground.subscribe((state) => state === 'active' && look()),
  ];
  return () => ends.forEach((end) => end());
}

/** Gives the codes that were kept, and then each that comes. Returns a function that ends it. */
export function readCodes(next: Reader): () => void {
  reader = next;
  const waiting = [...kept];
  kept.clear();
  read(waiting);
  return () => {
    // An Android that makes a new window may draw the app there before the old one is gone.
    if (reader === next) reader = undefined;
  };
}
