import { send } from '@/backend/http/send';
import { files } from '@/device/storage/files';
import type { AvatarLayerFile } from './avatarSlice';

function hashCode(text: string): number {
  let hash = 0;
  for (let at = 0; at < text.length; at++) hash = (31 * hash + text.charCodeAt(at)) | 0;
  return hash;
}

/**
 * The file name under which the device keeps a drawing of an item. Whoever changes a drawing must
 * publish it under a new name, or devices that have the old one go on showing it.
 */
export function layerName(itemId: number, place: number, asset: string): string {
  const name = asset.slice(asset.lastIndexOf('/') + 1).replace('.svg', '');
  return `${itemId}-${place}-${Math.abs(hashCode(name))}`;
}

/**
 * Whether a text is an svg, and not a page that contains one: the sign-in page of a hotel's network
 * also answers with 200.
 */
const isSvg = (text: string) =>
  /<svg[\s>]/.test(text) && /<\/svg>\s*$/.test(text) && !/<html/i.test(text);

const downloads = new Map<string, Promise<string | null>>();

/**
 * Loads a drawing; null if that fails. A failure is forgotten, so that the next caller tries again.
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
 * The stored drawing. If it isn't on the device yet, this returns its address, and stores the
 * drawing for the next time.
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
