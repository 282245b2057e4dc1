import { createCipheriv, createDecipheriv, randomBytes } from 'node:crypto';

import { createListeners } from '@/device/createListeners';
import type { ForegroundState } from '@/device/system/foreground.types';

const IV = 12;
const TAG = 16;

type Row = string | Uint8Array;
type Rows = Map<string, Row>;

interface SecureOptions {
  keychainService?: string;
}

let rows: Rows = new Map();
/** The connection whose transaction has written. Nobody else can write until it ends. */
let writer: Connection | undefined;
let connections: Connection[] = [];
let moves = createListeners<ForegroundState>();
const secrets = new Map<string, string>();
const initial = {
  foreground: 'active' as ForegroundState,
  /** Whether there is a window whose code can be restarted. */
  hasWindow: true,
  /** How often the code was restarted. */
  restarts: 0,
  /** Before Android 10, what was decrypted ends with zeros. */
  hasOldCipher: false,
  /** Since it was switched on, nobody has unlocked the phone. */
  isLocked: false,
  /** Whether writing has come to a standstill, as on a full or broken storage. */
  isStalled: false,
  /** The service whose entries can neither be read nor written any more. */
  lostService: '',
};
const state = { ...initial };

const turn = () => new Promise((resolve) => setImmediate(resolve));

class Connection {
  private isClosed = false;
  private isEnded = false;
  private changed: Rows | undefined;

  /** The code that has opened it is gone. Android leaves the connection open. */
  end = () => void (this.isEnded = true);

  private async call<T>(work: () => T): Promise<T> {
    await turn();
    if (this.isEnded) return new Promise(() => {});
    if (this.isClosed) throw new Error('Access to closed resource');
    return work();
  }

  private change(work: (rows: Rows) => void) {
    if (writer && writer !== this) throw new Error('database is locked');
    if (!this.changed) return work(rows);
    writer = this;
    work(this.changed);
  }

  private leave(result = rows) {
    if (!this.changed) throw new Error('no transaction is active');
    rows = result;
    this.changed = undefined;
    if (writer === this) writer = undefined;
  }

  execAsync = (sql: string) =>
    this.call(() => {
      if (sql === 'COMMIT') this.leave(writer === this ? this.changed : rows);
      if (sql === 'ROLLBACK') this.leave();
      if (sql !== 'BEGIN') return;
      if (this.changed) throw new Error('cannot start a transaction within a transaction');
      this.changed = new Map(rows);
    });

  runAsync = (_sql: string, key: string, value?: Row) =>
    this.call(() => {
      this.change((all) => void (value === undefined ? all.delete(key) : all.set(key, value)));
      return state.isStalled ? new Promise(() => {}) : undefined;
    });

  getAllAsync = (_sql: string, prefix: string) =>
    this.call(() => {
      const found = [...(this.changed ?? rows)].filter(([key]) => key.startsWith(prefix));
      return found.map(([key, value]) => ({ key, value }));
    });

  withTransactionAsync = (work: () => Promise<void>) =>
    this.execAsync('BEGIN')
      .then(work)
      .then(() => this.execAsync('COMMIT'))
      .catch((error) =>
        this.execAsync('ROLLBACK').then(() => {
          throw error;
        }),
      );

  closeAsync = () =>
    this.call(() => {
      if (this.changed) this.leave();
      this.isClosed = true;
    });
}

/** Nothing hears or answers the code that has run so far. */
function endCode() {
  moves = createListeners();
  connections.forEach((one) => one.end());
  connections = [];
}

/** The name of an entry. Throws if it can't be reached. */
function reach(name: string, { keychainService = 'usual' }: SecureOptions = {}) {
  const entry = `${keychainService}/${name}`;
  if (state.lostService === keychainService) throw new Error('Could not decrypt the value');
  if (state.isLocked) throw new Error('User interaction is not allowed.');
  return entry;
}

const keyOf = (bytes: Uint8Array) => ({
  bytes,
  encoded: async () => Buffer.from(bytes).toString('base64'),
});
type Key = ReturnType<typeof keyOf>;

const sealedOf = (bytes: Uint8Array) => ({
  combined: async () => bytes,
  combinedSize: bytes.length,
  ivSize: IV,
  tagSize: TAG,
  bytes,
});

/**
 * A phone that keeps what the app has stored while its code is loaded anew. Its packages refuse,
 * answer and forget as their native sides do.
 */
export const keepingPhone = {
  state,

  /** Makes it a new phone. */
  erase() {
    endCode();
    Object.assign(state, initial);
    rows = new Map();
    writer = undefined;
    secrets.clear();
  },

  isWriting: () => !!writer,

  foreground: {
    state: () => state.foreground,
    subscribe: (tell: (now: ForegroundState) => void) => moves.add(tell),
    set(now: ForegroundState) {
      state.foreground = now;
      moves.tell(now);
    },
  },

  expo: {
    /** Android tells the old code that it has left the front, and ends it while it still works. */
    async reloadAppAsync() {
      if (!state.hasWindow) throw new Error('The current activity is no longer available');
      moves.tell('background');
      for (let turns = 0; turns < 500 && !writer; turns++) await turn();
      endCode();
      state.restarts++;
      return new Promise<void>(() => {});
    },
  },

  sqlite: {
    async openDatabaseAsync() {
      const connection = new Connection();
      connections.push(connection);
      return connection;
    },
  },

  secureStore: {
    async getItemAsync(name: string, options?: SecureOptions) {
      const isThere = secrets.has(`${options?.keychainService ?? 'usual'}/${name}`);
      return isThere ? secrets.get(reach(name, options)) : null;
    },
    async setItemAsync(name: string, value: string, options?: SecureOptions) {
      secrets.set(reach(name, options), value);
    },
  },

  crypto: {
    AESEncryptionKey: {
      generate: async () => keyOf(randomBytes(32)),
      import: async (text: string) => keyOf(Buffer.from(text, 'base64')),
    },
    AESSealedData: { fromCombined: sealedOf },
    async aesEncryptAsync(text: Uint8Array, key: Key) {
      const iv = randomBytes(IV);
      const cipher = createCipheriv('aes-256-gcm', key.bytes, iv);
      const sealed = [iv, cipher.update(text), cipher.final(), cipher.getAuthTag()];
      return sealedOf(new Uint8Array(Buffer.concat(sealed)));
    },
    async aesDecryptAsync({ bytes }: ReturnType<typeof sealedOf>, key: Key) {
      const cipher = createDecipheriv('aes-256-gcm', key.bytes, bytes.subarray(0, IV));
      cipher.setAuthTag(bytes.subarray(-TAG));
      const text = [cipher.update(bytes.subarray(IV, -TAG)), cipher.final()];
      const rest = new Uint8Array(state.hasOldCipher ? TAG : 0);
      return new Uint8Array(Buffer.concat([...text, rest]));
    },
  },
};
