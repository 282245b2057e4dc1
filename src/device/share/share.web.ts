import { keepRecent } from '../keepRecent';
import type { Shared } from './share.types';

const PICTURE_NAME = 'kvintora.jpg';

const given: Shared[] = [];

async function sharePicture(url: string, { title, message }: Shared) {
  const picture = await (await fetch(url)).blob();
  const files = [new File([picture], PICTURE_NAME, { type: picture.type })];
  if (navigator.canShare?.({ files })) return navigator.share({ title, text: message, files });
  Object.assign(document.createElement('a'), { href: url, download: PICTURE_NAME }).click();
}

function shareText({ title, message, url }: Shared) {
  if (navigator.share) return navigator.share({ title, text: message, url });
  return navigator.clipboard.writeText([message, url].filter(Boolean).join(' '));
}

export const share = {
  /** The browser's own sheet. Without one, a picture is downloaded and a text is copied. */
  async open(shared: Shared): Promise<void> {
    keepRecent(given, shared);
    const { url } = shared;
    try {
      await (url?.startsWith('data:') ? sharePicture(url, shared) : shareText(shared));
    } catch {
      // Cancelled, or not allowed: the viewer may try again.
    }
  },
  /** Test handle: what a phone's share sheet would have got. */
  given,
};
