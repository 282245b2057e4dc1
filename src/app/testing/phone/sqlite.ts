import { playedFiles } from './fileSystem';
import { hasEnded, isAndroid, part, turn } from './phone';

/** Stands in for the native code of `expo-sqlite`. It knows only the SQL that the app uses. */

type Value = string | Uint8Array;
type Rows = Map<string, Value>;
type Given = Record<number, Value | null>;

export const playedDatabase = part('sqlite', () => ({
  rows: new Map() as Rows,
  /** The connection whose transaction has written. Nobody else can write until it ends. */
  writer: undefined as NativeDatabase | undefined,
  /** Whether a write never ends, as on a broken storage. */
  isStalled: false,
  /** SQLite's code for what is wrong with the database, or 0. */
  fault: 0,
}));

const FAULTS: Record<number, string> = {
  5: 'database is locked',
  10: 'disk I/O error',
  11: 'database disk image is malformed',
  26: 'file is not a database',
};

/** The open connections of this run, by path: opening a file again gives the same connection. */
const open = new Map<string, NativeDatabase>();

class NativeDatabase {
  private users = 0;
  private isClosed = false;
  private changed: Rows | undefined;

  constructor(readonly path: string) {
    const file = `file://${path}`;
    if (!playedFiles.entries.has(file)) {
      playedFiles.entries.set(file, new Uint8Array());
      Object.assign(playedDatabase, { rows: new Map(), fault: 0 });
    }
    const known = open.get(path) ?? this;
    open.set(path, known);
    known.users++;
    return known;
  }

  /**
   * Whether the run of the app that opened this connection has ended, and the phone has closed the
   * connection. Android leaves it open.
   */
  private readonly isLeft = () => hasEnded() && !isAndroid();

  check() {
    if (this.isClosed) throw new Error('Access to closed resource');
  }

  /**
   * Throws if the database has a fault. `tellsCode`: whether the message has SQLite's code for the
   * fault. In `execAsync`, a phone leaves it out.
   */
  read(tellsCode: boolean) {
    const { fault } = playedDatabase;
    // Android writes the code as the character that has this number, not as digits.
    const code = isAndroid() ? String.fromCharCode(fault) : fault;
    if (fault) throw new Error(`${tellsCode ? `Error code ${code}: ` : ''}${FAULTS[fault]}`);
  }

  find = () => this.changed ?? playedDatabase.rows;

  change(work: (rows: Rows) => void) {
    const { writer, rows } = playedDatabase;
    if (writer && writer !== this && !writer.isLeft()) throw new Error('database is locked');
    if (playedFiles.isFull) {
      // A full storage ends the transaction by itself.
      if (this.changed) this.leave();
      throw new Error('database or disk is full');
    }
    if (!this.changed) return work(rows);
    playedDatabase.writer = this;
    work(this.changed);
  }

  private leave(rows = playedDatabase.rows) {
    if (!this.changed) throw new Error('no transaction is active');
    playedDatabase.rows = rows;
    this.changed = undefined;
    if (playedDatabase.writer === this) playedDatabase.writer = undefined;
  }

  initAsync = turn;

  async execAsync(sql: string) {
    await turn();
    this.check();
    if (sql === 'COMMIT') this.leave(playedDatabase.writer === this ? this.changed : undefined);
    if (sql === 'ROLLBACK') return this.leave();
    if (sql !== 'BEGIN') return this.read(false);
    if (this.changed) throw new Error('cannot start a transaction within a transaction');
    this.changed = new Map(playedDatabase.rows);
  }

  async prepareAsync(statement: NativeStatement, sql: string) {
    await turn();
    this.check();
    statement.sql = sql;
  }

  async closeAsync() {
    await turn();
    this.check();
    if (--this.users) return;
    if (this.changed) this.leave();
    this.isClosed = true;
    open.delete(this.path);
  }
}

class NativeStatement {
  sql = '';
  private found: (string | ArrayBufferLike)[][] = [];

  async runAsync(database: NativeDatabase, texts: Given, blobs: Given) {
    await turn();
    database.check();
    database.read(true);
    const [key, value] = Object.values({ ...texts, ...blobs });
    if (/^(PRAGMA|CREATE)/.test(this.sql))
      return { lastInsertRowId: 0, changes: 0, firstRowValues: [] };
    if (typeof key !== 'string') throw new Error(`The phone can't look for ${key}.`);
    if (this.sql.startsWith('SELECT key, value')) {
      const found = [...database.find()].filter(([one]) => one.startsWith(key));
      // The native code returns buffers, of which `expo-sqlite` makes arrays.
      this.found = found.map((row) =>
        row.map((value) => (typeof value === 'string' ? value : value.slice().buffer)),
      );
    } else {
      const isGone = this.sql.startsWith('DELETE');
      database.change((rows) => void (isGone ? rows.delete(key) : rows.set(key, value!)));
      if (playedDatabase.isStalled) await new Promise(() => {});
    }
    return { lastInsertRowId: 0, changes: 0, firstRowValues: this.found.shift() ?? [] };
  }
  async getAllAsync() {
    await turn();
    return this.found;
  }
  async getColumnNamesAsync() {
    await turn();
    return ['key', 'value'];
  }
  finalizeAsync = turn;
}

export const ExpoSQLite = {
  NativeDatabase,
  NativeStatement,
  defaultDatabaseDirectory: '/documents/SQLite',
  bundledExtensions: {},
  ensureDatabasePathExistsAsync: turn,
};
