/*
 * Fetches a picture early, ignoring empty addresses and failed downloads.
 */
import { Image } from 'expo-image';

export function preloadPicture(address?: string | null): void {
  if (address) void Image.prefetch(address).catch(() => {});
}
