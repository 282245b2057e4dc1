import { part, turn } from './phone';

/** The native half of `expo-secure-store`. */

interface Options {
  keychainService?: string;
}

const USUAL = 'key_v1';

export const playedSecrets = part('secureStore', () => ({
  entries: new Map<string, string>(),
  /** Since it was switched on, nobody has unlocked the phone. */
  isLocked: false,
  /** Whether the key of the usual service is lost: its entries can neither be read nor written. */
  hasLostKey: false,
}));

/** The name of an entry. Throws if it can't be reached. */
function reach(name: string, { keychainService = USUAL }: Options) {
  if (playedSecrets.hasLostKey && keychainService === USUAL)
    throw new Error('Could not decrypt the value');
  if (playedSecrets.isLocked) throw new Error('User interaction is not allowed.');
  return `${keychainService}-${name}`;
}

export const ExpoSecureStore = {
  async getValueWithKeyAsync(name: string, options: Options) {
    await turn();
    const { entries } = playedSecrets;
    const isThere = entries.has(`${options.keychainService ?? USUAL}-${name}`);
    return isThere ? entries.get(reach(name, options)) : null;
  },
  async setValueWithKeyAsync(value: string, name: string, options: Options) {
    await turn();
    playedSecrets.entries.set(reach(name, options), value);
  },
};
