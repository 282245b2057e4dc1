import { randomBytes } from '@/device/system/random';

const ALPHABET = 'abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789-_';

/** Seven random characters: a device's id, or the secret of a sign-in by e-mail. */
export const genDeviceID = (): string =>
  Array.from(randomBytes(7), (byte) => ALPHABET[byte % ALPHABET.length]).join('');
