import { send } from '@/backend/http/send';
import { files } from '@/device/storage/files';
import type { AvatarLayerFile } from './avatarSlice';

/** Each device fetches a drawing only once, so a changed one needs a new name. */

function hashCode(text: string): number {
  let hash = 0;
  for (let at = 0; at < text.length; at++) hash = (31 * hash + text.charCodeAt(at)) | 0;
  return hash;
}

/** The file name for a drawing of an item. */
export function layerName(itemId: number, place: number, asset: string): string {
  const name = asset.slice(asset.lastIndexOf('/') + 1).replace('.svg', '');
  return `${itemId}-${place}-${Math.abs(hashCode(name))}`;
}

/** The sign-in page of a hotel's network also answers with 200, and may contain an svg. */
const isSvg = (text: string) =>
  /<svg[\s>]/.test(text) && /<\/svg>\s*$/.test(text) && !/<html/i.test(text);

const downloads = new Map<string, Promise<string | null>>();

/**
 * The drawing at an address, or null. The cache and all views share one request. A failure is
 * forgotten, so that the next caller tries again.
 */
export function drawingAt(uri: string): Promise<string | null> {
  const download =
    downloads.get(uri) ??
    send(uri)
      .then(
        ({ ok, text }) => (ok && isSvg(text) ? text : null),
        () => null,
      )
      .then((drawing) => {
        if (!drawing) downloads.delete(uri);
        return drawing;
      });
  downloads.set(uri, download);
  return download;
}

async function keep(uri: string, path: string): Promise<void> {
  const text = await drawingAt(uri);
  if (text) await files.write(path, text);
}

/**
 * The drawing from the device. If it isn't there, its address, while it is fetched for the next
 * time.
 */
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
