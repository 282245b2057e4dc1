import { Image } from 'expo-image';

/** Fetches a picture before its screen is shown. */
export function preloadPicture(address?: string | null): void {
  if (address) void Image.prefetch(address).catch(() => {});
}
