import { File, Paths } from 'expo-file-system';

import { checkPath } from './checkPath';
import type { Files } from './files.types';
import { whileBytesArrive } from './whileBytesArrive';

let temporaryFiles = 0;

const fileAt = (path: string) => new File(Paths.document, checkPath(path));

async function moveTo(source: File, path: string) {
  const target = fileAt(path);
  target.parentDirectory.create({ intermediates: true, idempotent: true });
  await source.move(target, { overwrite: true });
}

async function withTemporary<Result>(work: (file: File) => Promise<Result>): Promise<Result> {
  const temporary = new File(Paths.cache, `${Date.now()}-${++temporaryFiles}.part`);
  try {
    return await work(temporary);
  } finally {
    if (temporary.exists) temporary.delete();
  }
}

async function replace(path: string, fill: (file: File) => unknown) {
  checkPath(path);
  await withTemporary(async (temporary) => {
    await fill(temporary);
    await moveTo(temporary, path);
  });
}

const downloadTo = (url: string, file: File) =>
  whileBytesArrive((signal, onProgress) =>
    File.downloadFileAsync(url, file, { signal, onProgress }),
  );

export const files: Files = {
  exists: async (path) => fileAt(path).exists,
  read: async (path) => fileAt(path).text(),
  write: (path, content) => replace(path, (file) => file.write(content)),
  download: (url, path) => replace(path, (file) => downloadTo(url, file)),
  fetchBytes: (url) =>
    withTemporary(async (file) => {
      await downloadTo(url, file);
      return file.bytes();
    }),
  move: async (from, to) => moveTo(fileAt(from), to),

  async md5(path) {
    const { md5 } = fileAt(path);
    if (!md5) throw new Error(`The file "${path}" can't be read.`);
    return md5;
  },

  async remove(path) {
    const file = fileAt(path);
    if (file.exists) file.delete();
  },

  async address(path) {
    const file = fileAt(path);
    return file.exists ? file.uri : null;
  },
};
