import { inOrder } from '@/core/values/inOrder';
import { links } from '@/device/network/links';
import { foreground } from '@/device/system/foreground';
import { codeIn } from './checkInCodes';

type Reader = (code: string) => void;

/** Links that came while nobody read them, for example because nobody was signed in. */
const kept = new Set<string>();
let reader: Reader | undefined;

function read(addresses: string[]) {
  addresses.forEach(links.take);
  // Pass on each code only once: somebody who had to sign in first may have scanned it several
  // times.
  new Set(addresses.map((address) => codeIn(address)!)).forEach((code) => reader?.(code));
}

function receive(address: string) {
  if (!codeIn(address)) return;
  if (reader) read([address]);
  else kept.add(address);
}

/**
 * When a viewer scans a code in an arena or at a partner's, the phone opens the app with a link.
 * This receives such links until the returned function is called.
 */
export function openLinkInbox(): () => void {
  const inTurn = inOrder();
  // The phone may report several times during the start that the app is in front. The calls of
  // `look` wait for each other, so that no link is used twice.
  const look = () =>
    void inTurn(async () => {
      const address = await links.opener();
      if (address) receive(address);
    }).catch(() => {});
  look();
  const ends = [
    links.subscribe(receive),
    // Android may close the app's window while its code runs on. The next link opens a new window,
    // and only `links.opener` tells which link that was.
    foreground.subscribe((state) => state === 'active' && look()),
  ];
  return () => ends.forEach((end) => end());
}

/**
 * Calls `next` with each scanned code: first with those that came while nobody read them, then with
 * each new one. Call the returned function to get no more codes.
 */
export function readCodes(next: Reader): () => void {
  reader = next;
  const waiting = [...kept];
  kept.clear();
  read(waiting);
  return () => {
    // Android may open a new window of the app before it closes the old one. Then `reader` is
    // already that of the new window, and must stay.
    if (reader === next) reader = undefined;
  };
}
