import { ios } from '@/core/platform';
import { files } from '@/device/storage/files';
import { reducePicture } from '@/device/storage/reducePicture';

/**
 * Cards show their pictures in these proportions. Except on an iPhone, the stored pictures are also
 * reduced to this size in pixels.
 */
export const CARD_PICTURE = { width: 480, height: 525 };

type Source = { uri: string } | undefined;

const downloads = new Map<string, Promise<void>>();

/** If several views need a file at the same time, they share one download. It never rejects. */
function downloadOnce(path: string, download: () => Promise<void>): Promise<void> {
  const running =
    downloads.get(path) ??
    download()
      .catch(() => {})
      .then(() => void downloads.delete(path));
  downloads.set(path, running);
  return running;
}

/**
 * The file of a picture on the device, downloaded first if it is missing. If that fails, the
 * picture's address. An iPhone uses the address until the download has ended.
 */
async function kept(
  address: string | undefined,
  pathOf: (name: string) => string,
  download: (address: string, path: string, name: string) => Promise<void>,
): Promise<Source> {
  if (!address) return undefined;
  const name = address.slice(address.lastIndexOf('/') + 1);
  if (['', '.', '..'].includes(name)) return { uri: address };
  const path = pathOf(name);
  try {
    const found = await files.address(path);
    if (found) return { uri: found };
    const downloading = downloadOnce(path, async () => {
      // Another view may have downloaded the picture meanwhile.
      if (!(await files.exists(path))) await download(address, path, name);
    });
    if (ios) return { uri: address };
    await downloading;
    return { uri: (await files.address(path)) ?? address };
  } catch {
    // A browser may refuse to store anything.
    return { uri: address };
  }
}

/** An album's cover. It is downloaded only once: if the cover changes, it gets another name. */
export const getAlbumCover = (address?: string) =>
  kept(
    address,
    (name) => `albums/${name}`,
    (from, path) => files.download(from, path),
  );

/** A card's picture. `sfv` is the MD5 digest that it must have. */
export const getImageFile = (address?: string, sfv?: string) =>
  kept(
    address,
    (name) => `cards/V_${name}`,
    async (from, path, name) => {
      // Remove the copy that an older version of the app may have stored under this name.
      await files.remove(`cards/${name}`);
      // The app shows whatever file is at `path`, so only a complete and correct one may get there.
      const unchecked = `unchecked/${name}`;
      try {
        await files.download(from, unchecked);
        if (sfv && (await files.md5(unchecked).catch(() => sfv)) !== sfv) return;
        if (!ios) await reducePicture(unchecked, { ...CARD_PICTURE, quality: 0.8 }).catch(() => {});
        await files.move(unchecked, path);
      } finally {
        await files.remove(unchecked);
      }
    },
  );
