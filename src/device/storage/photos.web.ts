/*
 * Fetches a picture as a blob and clicks a link to it that is never put on the page. A refused,
 * failed or too slow fetch gives false.
 */
import { keepRecent } from '../keepRecent';
import type { Photos } from './photos.types';

const LIMIT = 30_000;

const saved: { address: string; name: string }[] = [];

/** A browser saves a picture as a download. */
async function save(address: string, name: string): Promise<boolean> {
  const answer = await fetch(address, { signal: AbortSignal.timeout(LIMIT) });
  if (!answer.ok) return false;
  const href = URL.createObjectURL(await answer.blob());
  Object.assign(document.createElement('a'), { href, download: name }).click();
  // The browser may still need the blob after `click` has returned, so its address stays valid for
  // another 30 seconds.
  setTimeout(() => URL.revokeObjectURL(href), LIMIT);
  keepRecent(saved, { address, name });
  return true;
}

export const photos: Photos & { saved: typeof saved } = {
  save: (address, name) => save(address, name).catch(() => false),
  /** Test handle: what has been saved. */
  saved,
};
