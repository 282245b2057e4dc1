import { keepRecent } from '../keepRecent';
import type { Outcome, Shared } from './share.types';

const PICTURE_NAME = 'kvintora.jpg';

const given: Shared[] = [];

async function sharePicture(url: string, { title, message }: Shared): Promise<Outcome> {
  const picture = await (await fetch(url)).blob();
  const files = [new File([picture], PICTURE_NAME, { type: picture.type })];
  if (navigator.canShare?.({ files })) return navigator.share({ title, text: message, files });
  Object.assign(document.createElement('a'), { href: url, download: PICTURE_NAME }).click();
}

async function shareText({ title, message, url }: Shared): Promise<Outcome> {
  if (navigator.share) return navigator.share({ title, text: message, url });
  await navigator.clipboard.writeText([message, url].filter(Boolean).join(' '));
  return 'copied';
}

export const share = {
  /** Opens the browser's share sheet. Without one, a picture is downloaded and a text is copied. */
  async open(shared: Shared): Promise<Outcome> {
    keepRecent(given, shared);
    const { url } = shared;
    try {
      return await (url?.startsWith('data:') ? sharePicture(url, shared) : shareText(shared));
    } catch {
      // Cancelled, or not allowed: the viewer may try again.
    }
  },
  /** Test handle: what a phone's share sheet would have got. */
  given,
};
