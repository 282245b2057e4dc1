import { getRandomBytes, randomUUID } from 'expo-crypto';

/** Bytes fit for keys and secrets. */
export const randomBytes = (count: number): Uint8Array => getRandomBytes(count);

/** Of version 4. */
export const randomUuid = (): string => randomUUID();
