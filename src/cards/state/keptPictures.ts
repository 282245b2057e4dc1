import { ios } from '@/core/deviceMetrics';
import { files } from '@/device/storage/files';
import { reducePicture } from '@/device/storage/reducePicture';

/** The size at which a card shows its artist. */
export const CARD_PICTURE = { width: 480, height: 525 };

type Source = { uri: string } | undefined;

const downloads = new Map<string, Promise<void>>();

/** One download for each file, however many views ask for it. It never rejects. */
function downloadOnce(path: string, download: () => Promise<void>): Promise<void> {
  const running =
    downloads.get(path) ??
    download()
      .catch(() => {})
      .then(() => void downloads.delete(path));
  downloads.set(path, running);
  return running;
}

/** The file that a picture is kept in or, as long as there is none, its address. */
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
      // Another view's download may have ended since the look above.
      if (!(await files.exists(path))) await download(address, path, name);
    });
    if (ios) return { uri: address };
    await downloading;
    return { uri: (await files.address(path)) ?? address };
  } catch {
    return undefined;
  }
}

/** A kept cover never expires: one that changes gets another name. */
export const getAlbumCover = (address?: string) =>
  kept(
    address,
    (name) => `albums/${name}`,
    (from, path) => files.download(from, path),
  );

/** A card's picture; `sfv` is the MD5 digest that it should have. */
export const getImageFile = (address?: string, sfv?: string) =>
  kept(
    address,
    (name) => `cards/V_${name}`,
    async (from, path, name) => {
      // Older versions kept it under its plain name.
      await files.remove(`cards/${name}`);
      // It gets its name only when it is whole and right.
      const unchecked = `unchecked/${name}`;
      try {
        await files.download(from, unchecked);
        if (sfv && (await files.md5(unchecked).catch(() => sfv)) !== sfv) return;
        // One that can't be made smaller is kept as it is.
        if (!ios) await reducePicture(unchecked, { ...CARD_PICTURE, quality: 0.8 }).catch(() => {});
        await files.move(unchecked, path);
      } finally {
        await files.remove(unchecked);
      }
    },
  );
