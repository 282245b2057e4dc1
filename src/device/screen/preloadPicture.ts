import { Image } from 'expo-image';

/** Fetches a picture ahead of the screen that shows it. */
export function preloadPicture(address?: string | null): void {
  if (address) void Image.prefetch(address).catch(() => {});
}
