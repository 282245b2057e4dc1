import { send } from '@/backend/http/send';
import { files } from '@/device/storage/files';
import type { AvatarLayerFile } from './avatarSlice';

/** A drawing is fetched once for each device, so a changed one comes under a new name. */

function hashCode(text: string): number {
  let hash = 0;
  for (let at = 0; at < text.length; at++) hash = (31 * hash + text.charCodeAt(at)) | 0;
  return hash;
}

/** What the drawing at a place in an item is kept as. */
export function layerName(itemId: number, place: number, asset: string): string {
  const name = asset.slice(asset.lastIndexOf('/') + 1).replace('.svg', '');
  return `${itemId}-${place}-${Math.abs(hashCode(name))}`;
}

/** A hotel's sign-in page is answered with 200 too, and may well hold an icon. */
const isSvg = (text: string) =>
  /<svg[\s>]/.test(text) && /<\/svg>\s*$/.test(text) && !/<html/i.test(text);

const downloads = new Map<string, Promise<string | null>>();

/** The drawing at an address, or null; the cache and every view that waits share one request. */
export function drawingAt(uri: string): Promise<string | null> {
  const download =
    downloads.get(uri) ??
    send(uri).then(
      ({ ok, text }) => (ok && isSvg(text) ? text : null),
      // Nothing is known of it yet: whoever asks next tries again.
      () => (downloads.delete(uri), null),
    );
  downloads.set(uri, download);
  return download;
}

async function keep(uri: string, path: string): Promise<void> {
  const earlier = downloads.get(uri);
  if (earlier && !(await earlier)) downloads.delete(uri);
  const text = await drawingAt(uri);
  if (text) await files.write(path, text);
}

/** The drawing from the device; else its address, while it is fetched for the next time. */
export async function getSvgFile(
  fileName: string,
  uri: string,
): Promise<Omit<AvatarLayerFile, 'zIndex'>> {
  const path = `avatars/${fileName}.svg`;
  const file = await files.read(path).catch(() => '');
  if (isSvg(file)) return { fileName, file };
  keep(uri, path).catch(() => undefined);
  return { fileName, uri };
}
