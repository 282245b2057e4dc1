import { getRandomBytes, randomUUID } from 'expo-crypto';

/** Random bytes, safe for keys and secrets. */
export const randomBytes = (count: number): Uint8Array => getRandomBytes(count);

export const randomUuid = (): string => randomUUID();
