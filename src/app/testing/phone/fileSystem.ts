/*
 * Plays the phone's storage as one flat map from addresses to bytes or to a folder mark. File and
 * folder objects hold only an address and look it up anew each time, so two objects with the same
 * address see the same entry. Downloads take their answer from `playedCalls.fetch` and write
 * through the same file objects, while `running` lets a cancel find them by id. Where Android and
 * iPhones differ, the order of checks and writes differs too.
 */
import { createHash } from 'node:crypto';

import { playedCalls } from './calls';
import { isAndroid, part, turn } from './phone';

/** Stands in for the native code of `expo-file-system`. */

interface Options {
  intermediates?: boolean;
  idempotent?: boolean;
  overwrite?: boolean;
}

const FOLDER = 'folder';
type Entry = Uint8Array | typeof FOLDER;

export const documentDirectory = 'file:///documents/';
export const cacheDirectory = 'file:///cache/';

const placeOf = (uri: string) => uri.replace(/\/$/, '');
const parentOf = (place: string) => place.slice(0, place.lastIndexOf('/'));

export const playedFiles = part('files', () => ({
  /** Everything on the phone, by its address without a slash at the end. */
  entries: new Map<string, Entry>(
    [documentDirectory, cacheDirectory].map((home) => [placeOf(home), FOLDER]),
  ),
  isFull: false,
}));

export const allFiles = (): string[] =>
  [...playedFiles.entries].flatMap(([place, entry]) => (entry === FOLDER ? [] : place));

const running = new Map<string, AbortController>();

class NativePath {
  uri: string;
  constructor(uri: string) {
    this.uri = uri;
  }
  validatePath() {}
  protected get entry() {
    return playedFiles.entries.get(placeOf(this.uri));
  }
  delete() {
    if (!this.entry) throw new Error(`Unable to delete: ${this.uri} does not exist`);
    const place = placeOf(this.uri);
    // The slash matters: deleting the folder `a` takes `a/b` with it, but leaves `ab` alone.
    for (const one of [...playedFiles.entries.keys()])
      if (one === place || one.startsWith(`${place}/`)) playedFiles.entries.delete(one);
  }
  protected checkParent() {
    if (playedFiles.entries.get(parentOf(placeOf(this.uri))) !== FOLDER)
      throw new Error(`The destination path does not exist: ${this.uri}`);
  }
}

export class FileSystemFile extends NativePath {
  private bytesOf(): Uint8Array {
    if (!this.exists) throw new Error(`There is no file ${this.uri}`);
    // This is the stored array itself, not a copy. `Object` only loosens the type, since `exists`
    // has already ruled out a folder.
    return Object(this.entry);
  }
  get exists() {
    return this.entry instanceof Uint8Array;
  }
  get size() {
    return this.exists ? this.bytesOf().length : null;
  }
  get md5() {
    return this.exists ? createHash('md5').update(this.bytesOf()).digest('hex') : null;
  }
  write(content: string | Uint8Array) {
    this.checkParent();
    const { entries, isFull } = playedFiles;
    // On a full phone, the new file is there all the same, but empty. If the content is bytes and
    // not a text, Android doesn't even report an error.
    entries.set(this.uri, new Uint8Array(Buffer.from(isFull ? '' : content)));
    // Comes after the entry is set, so an earlier content is lost even when this throws.
    if (isFull && (!isAndroid() || typeof content === 'string'))
      throw new Error('No space left on device');
  }
  /**
   * A copy, so that a caller who changes the bytes doesn't change the file.
   */
  bytesSync = () => new Uint8Array(this.bytesOf());
  async bytes() {
    await turn();
    return this.bytesSync();
  }
  async text() {
    await turn();
    return Buffer.from(this.bytesOf()).toString();
  }
  /** Moves the file. After that, this object stands for the file at its new address. */
  async move(target: FileSystemFile, { overwrite }: Options = {}) {
    await turn();
    // Android checks first whether the new folder exists, an iPhone only when it moves the file.
    if (isAndroid()) target.checkParent();
    if (target.exists) {
      if (!overwrite) throw new Error('Destination already exists');
      target.delete();
      // Other code can run here, while the old file is gone and the new one isn't there yet. That
      // is why folder and target are checked again below. If another file has appeared meanwhile,
      // an iPhone refuses, and Android replaces it.
      await turn();
    }
    target.checkParent();
    if (target.exists && !isAndroid()) throw new Error('An item with the same name already exists');
    // A missing source is noticed only here, when an overwritten target has already been deleted.
    playedFiles.entries.set(target.uri, this.bytesOf());
    playedFiles.entries.delete(this.uri);
    this.uri = target.uri;
  }
}

export class FileSystemDirectory extends NativePath {
  get exists() {
    return this.entry === FOLDER;
  }
  create({ intermediates, idempotent }: Options = {}) {
    if (this.exists && idempotent) return;
    // Also reached with `idempotent` if a file, not a folder, has this address.
    if (this.entry) throw new Error(`Unable to create ${this.uri}: it already exists`);
    if (!intermediates) this.checkParent();
    // Climbs until it meets a known entry: for `documents/a/b` it adds `a/b`, then `a`, and stops
    // at `documents`. Without `intermediates`, the parent is known to exist, so one step is
    // enough.
    for (let place = placeOf(this.uri); !playedFiles.entries.has(place); place = parentOf(place))
      playedFiles.entries.set(place, FOLDER);
  }
}

/**
 * Made while the module loads, so `globalThis.expo` must be in place before the import.
 */
const reports = new globalThis.expo.EventEmitter<{ downloadProgress(event: object): void }>();

export const addListener = reports.addListener.bind(reports);

export async function downloadFileAsync(
  address: string,
  target: FileSystemFile,
  _options: object,
  id = '',
) {
  const abort = new AbortController();
  running.set(id, abort);
  // The call itself doesn't get the signal. This promise ends the caller's wait at once, and
  // `receive` stops by itself when its next piece arrives.
  const stopped = new Promise<never>((_resolve, reject) => {
    abort.signal.addEventListener('abort', () => reject(new Error('Download was cancelled')));
  });
  const receive = async () => {
    const answer = await playedCalls.fetch(address);
    if (!answer.ok) throw new Error(`Unable to download: response has status ${answer.status}`);
    if (target.exists) throw new Error('Destination already exists');
    // Android writes a file while it arrives, an iPhone only once it is whole.
    if (isAndroid()) target.write('');
    let bytes = Buffer.of();
    // An answer without a body gives no pieces, and so an empty file. On Android, the empty file
    // from above stays behind if the download breaks off here.
    for await (const part of Object(answer.body ?? [])) {
      abort.signal.throwIfAborted();
      bytes = Buffer.concat([bytes, part]);
      const data = { bytesWritten: bytes.length, totalBytes: -1 };
      if (id) reports.emit('downloadProgress', { uuid: id, data });
    }
    target.write(bytes);
    return target.uri;
  };
  try {
    return await Promise.race([receive(), stopped]);
  } finally {
    // Whether it succeeded or not, a later cancel with this id then finds nothing and does
    // nothing.
    running.delete(id);
  }
}

export const cancelDownloadAsync = (id: string) => running.get(id)?.abort();
