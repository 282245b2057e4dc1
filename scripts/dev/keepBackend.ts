import { fork, type ChildProcess } from 'node:child_process';
import { watch, type FSWatcher } from 'node:fs';
import path from 'node:path';

import type { Heritage } from '../../server/heritage';
import { filesUnder } from '../sources';

/**
 * To a backend. The first order starts it, with the data of the backend that it replaces. The
 * second asks for its own data, for the next backend.
 */
export interface Order {
  heritage?: Heritage;
}

/** From a backend: first that its code is loaded, then where it answers, and at last its data. */
export interface Report {
  isLoaded?: true;
  port?: number;
  paths?: string[];
  heritage?: Heritage;
}

export interface Running {
  port: number;
  paths: string[];
}

/** The code of the backend. A change in these folders starts a new one. */
const FOLDERS = ['server', 'art', 'src/core/contest'];
/**
 * Wait for so many milliseconds without a change: an editor writes a file in several steps, and Git
 * changes many files at once.
 */
const SETTLED = 100;

/** Waits until the backend reports this member. Rejects if its process ends before. */
const next = <Name extends keyof Report>(child: ChildProcess, name: Name) =>
  new Promise<Report>((resolve, reject) => {
    const take = (report: Report) => {
      if (!(name in report)) return;
      child.off('message', take).off('exit', reject);
      resolve(report);
    };
    if (!child.connected) return reject();
    child.on('message', take).once('exit', reject);
  });

/**
 * Keeps a backend running that has the newest code. When a file changes, another one takes over
 * with all its data. If that can't start, its error is printed and the old one stays.
 */
export function keepBackend(onReplaced: () => void) {
  let child: ChildProcess | undefined;
  let heritage: Heritage | undefined;
  let watchers: FSWatcher[] = [];
  let settled: NodeJS.Timeout | undefined;
  let changes = 0;
  let isBusy = false;
  /** Undefined while one backend takes over from another. Calls wait then. */
  let running: Running | undefined;
  let waiting: ((running: Running) => void)[] = [];

  function begin(now: Running) {
    running = now;
    for (const go of waiting) go(now);
    waiting = [];
  }

  async function replace() {
    const newer = fork(path.join(__dirname, 'backend.ts'), { serialization: 'advanced' });
    const older = child;
    try {
      await next(newer, 'isLoaded');
      // From here on calls wait for the newer backend. The older one is about to hand its data
      // over, and a later change would be lost.
      const before = running;
      running = undefined;
      try {
        if (older?.connected) {
          older.send({});
          ({ heritage } = await next(older, 'heritage'));
        }
        const started = next(newer, 'port');
        newer.send({ heritage }, () => {});
        const { port = 0, paths = [] } = await started;
        child = newer;
        begin({ port, paths });
      } catch (failure) {
        if (older?.connected && before) begin(before);
        throw failure;
      }
      older?.disconnect();
      if (older) onReplaced();
      newer.once('exit', () => child === newer && tellEnd());
    } catch {
      newer.kill();
      tellEnd();
    }
  }

  const tellEnd = () =>
    console.error(
      child?.connected
        ? 'The changed backend can’t start, so the old one stays until the next change.'
        : 'The local backend has ended. It starts again at the next change.',
    );

  /** Replaces the backend until it has the last change. */
  async function catchUp() {
    if (isBusy) return;
    isBusy = true;
    for (let done = -1; done !== changes;) {
      done = changes;
      watchAll();
      await replace();
    }
    isBusy = false;
  }

  /** Watches each folder by itself, because not every system can watch the folders below it too. */
  function watchAll() {
    for (const watcher of watchers) watcher.close();
    const folders = new Set(FOLDERS.flatMap(filesUnder).map((file) => path.dirname(file)));
    watchers = [...folders, ...FOLDERS].map((folder) =>
      watch(folder, () => {
        clearTimeout(settled);
        settled = setTimeout(() => {
          changes += 1;
          void catchUp();
        }, SETTLED);
      }),
    );
  }

  void catchUp();
  return {
    running: async () => running ?? new Promise<Running>((resolve) => waiting.push(resolve)),
    end() {
      for (const watcher of watchers) watcher.close();
      const last = child;
      child = undefined;
      last?.kill();
    },
  };
}
