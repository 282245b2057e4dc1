import { send } from '@/backend/http/send';
import { photos } from '@/device/storage/photos';

/** Viewers choose their usernames, so replace whatever could lead to another folder. */
export const pictureName = (username: string) =>
  `${username.toLowerCase().replace(/^\.+|[/\\]/g, (found) => '_'.repeat(found.length))}.png`;

/**
 * Saves a profile picture on the viewer's device, in its large version if there is one. Resolves
 * with whether that has worked.
 */
export async function saveImage(address: string, username: string): Promise<boolean> {
  const large = address.replace(/\.png/g, '_large.png');
  const answer = await send(large, { method: 'HEAD' }).catch(() => null);
  return photos.save(answer?.status === 200 ? large : address, pictureName(username));
}
