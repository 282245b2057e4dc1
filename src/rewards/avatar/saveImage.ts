import { send } from '@/backend/http/send';
import { photos } from '@/device/storage/photos';

/** A viewer chooses their name, so it must not be able to name a folder. */
export const pictureName = (username: string) =>
  `${username.toLowerCase().replace(/^\.+|[/\\]/g, (found) => '_'.repeat(found.length))}.png`;

/** Saves a profile's picture on the phone, in its large form when there is one. */
export async function saveImage(address: string, username: string): Promise<boolean> {
  const large = address.replace(/\.png/g, '_large.png');
  const answer = await send(large, { method: 'HEAD' }).catch(() => null);
  return photos.save(answer?.status === 200 ? large : address, pictureName(username));
}
