import { File, Paths } from 'expo-file-system';

import { checkPath } from './checkPath';
import type { Files } from './files.types';
import { whileBytesArrive } from './whileBytesArrive';

let temporaryFiles = 0;

const fileAt = (path: string) => new File(Paths.document, checkPath(path));

function removeIfThere(file: File) {
  if (file.exists) file.delete();
}

let last: Promise<unknown> = Promise.resolve();

/**
 * Runs one call after the other. To replace a file, a phone first deletes the old one. If another
 * call came just then, it would find no file to read. Or it would write a file of its own, and an
 * iPhone would then refuse the new one.
 */
function inTurn<Result>(work: () => Result | Promise<Result>): Promise<Result> {
  const done = last.then(work);
  last = done.catch(() => {});
  return done;
}

const withFile = async <Result>(path: string, work: (file: File) => Result | Promise<Result>) => {
  const file = fileAt(path);
  return inTurn(() => work(file));
};

const moveTo = (source: File, path: string) =>
  withFile(path, (target) => {
    target.parentDirectory.create({ intermediates: true, idempotent: true });
    return source.move(target, { overwrite: true });
  });

async function withTemporary<Result>(work: (file: File) => Promise<Result>): Promise<Result> {
  const name = `${Date.now()}-${++temporaryFiles}.part`;
  try {
    return await work(new File(Paths.cache, name));
  } finally {
    // Make a new object for the temporary file. If the file was moved, the first object now stands
    // for the moved file, and would delete that.
    removeIfThere(new File(Paths.cache, name));
  }
}

async function replace(path: string, fill: (file: File) => unknown) {
  checkPath(path);
  await withTemporary(async (temporary) => {
    await fill(temporary);
    await moveTo(temporary, path);
  });
}

function fill(file: File, content: string | Uint8Array) {
  file.write(content);
  // If the storage is full, Android writes only some of the bytes, and reports no error. For a
  // text, it does report one.
  if (typeof content !== 'string' && file.size !== content.length)
    throw new Error('There is no room for the whole file.');
}

const downloadTo = (url: string, file: File) =>
  whileBytesArrive((signal, onProgress) =>
    File.downloadFileAsync(url, file, { signal, onProgress }),
  );

export const files: Files = {
  exists: (path) => withFile(path, (file) => file.exists),
  read: (path) => withFile(path, (file) => file.text()),
  write: (path, content) => replace(path, (file) => fill(file, content)),
  download: (url, path) => replace(path, (file) => downloadTo(url, file)),
  fetchBytes: (url) =>
    withTemporary(async (file) => {
      await downloadTo(url, file);
      return file.bytes();
    }),
  move: async (from, to) => moveTo(fileAt(from), to),
  md5: (path) =>
    withFile(path, ({ md5 }) => {
      if (!md5) throw new Error(`The file "${path}" can't be read.`);
      return md5;
    }),
  remove: (path) => withFile(path, removeIfThere),
  address: (path) => withFile(path, (file) => (file.exists ? file.uri : null)),
};
