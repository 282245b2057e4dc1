import { playedLife } from './life';
import { isAndroid, part, turn } from './phone';

/** Stands in for the native code of `expo-secure-store`. */

interface Options {
  keychainService?: string;
  keychainAccessible?: number;
}

const USUAL = 'key_v1';
const ALSO_LOCKED = 1;

export const playedSecrets = part('secureStore', () => ({
  entries: new Map<string, string>(),
  /** Entries that the app can read even while the iPhone is locked, as in a pocket. */
  alsoLocked: new Set<string>(),
  /**
   * true from when the iPhone is switched on until somebody unlocks it for the first time. Until
   * then, the app can't even read the entries in `alsoLocked`. On Android, no app runs that early.
   */
  isLocked: false,
  /**
   * Whether an Android phone has lost the key to all entries without a `keychainService`. It can
   * neither read nor write them.
   */
  hasLostKey: false,
}));

const nameOf = (name: string, { keychainService = USUAL }: Options) => `${keychainService}-${name}`;

function check(isUsual: boolean, isAlsoLocked: boolean) {
  const { hasLostKey, isLocked } = playedSecrets;
  if (isAndroid() && hasLostKey && isUsual) throw new Error('Could not decrypt the value');
  if (isAndroid()) return;
  if (isLocked || (playedLife.state === 'background' && !isAlsoLocked))
    throw new Error('User interaction is not allowed.');
}

export const ExpoSecureStore = {
  // Android doesn't have this: there, an app can't choose when its entries may be read.
  AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY: isAndroid() ? undefined : ALSO_LOCKED,
  async getValueWithKeyAsync(name: string, options: Options) {
    await turn();
    const entry = nameOf(name, options);
    const { entries, alsoLocked } = playedSecrets;
    if (!entries.has(entry)) return null;
    check(!options.keychainService, alsoLocked.has(entry));
    return entries.get(entry);
  },
  async setValueWithKeyAsync(value: string, name: string, options: Options) {
    await turn();
    const entry = nameOf(name, options);
    const isAlsoLocked = options.keychainAccessible === ALSO_LOCKED;
    check(!options.keychainService, isAlsoLocked);
    playedSecrets.entries.set(entry, value);
    if (isAlsoLocked) playedSecrets.alsoLocked.add(entry);
  },
};
