/*
 * Looks for a Chromium on this machine, and fetches one only if there is none. The same search
 * runs again after the fetch, so what comes back is a path from that search or an error that tells
 * how to name one.
 */
import { existsSync } from 'node:fs';
import path from 'node:path';

import { chromium } from '@playwright/test';

import { bin, run } from './run';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

function installed(): string | undefined {
  // A path named here wins over the search, and is taken without a look at the disk.
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  const folders: string[] = (process.env.PATH ?? '').split(path.delimiter);
  const onPath = folders.flatMap((folder) => NAMES.map((name) => path.join(folder, name)));
  // `PATH` comes first, folder by folder, and the place of Playwright's own download last.
  return [...onPath, chromium.executablePath()].find((file) => existsSync(file));
}

async function install(): Promise<void> {
  if (process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    await run('apt-get', ['update'], { quiet: true });
    const env = { DEBIAN_FRONTEND: 'noninteractive' };
    await run('apt-get', ['install', '-y', 'chromium'], { quiet: true, env });
  } else {
    await run(bin('playwright'), ['install', 'chromium'], { quiet: true });
  }
}

/** The browser for the tests. If there is none, it is downloaded. */
export async function findChromium(): Promise<string> {
  const found = installed();
  if (found) return found;
  console.log('Fetching a Chromium for the tests …');
  await install();
  const fetched = installed();
  if (!fetched) throw new Error('Install Chromium, or name one with CHROMIUM=/path/to/chromium.');
  return fetched;
}
