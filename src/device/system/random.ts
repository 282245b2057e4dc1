import { getRandomBytes } from 'expo-crypto';

/** Bytes fit for keys and secrets. */
export const randomBytes = (count: number): Uint8Array => getRandomBytes(count);
