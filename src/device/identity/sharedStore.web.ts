import { facts } from '../system/facts';
import type { SharedStore } from './sharedStore.types';
import { storage } from '../storage/storage';
import { vault } from '../storage/vault';

type Logins = Record<string, unknown>;

const RECORD = 'browser.shared-logins';
const THIS_APP = 'example.kvintora.app';

async function read(): Promise<Logins> {
  const sealed = (await storage.read(RECORD))[RECORD];
  // Not `instanceof`: a database that was opened in a frame gives the frame's own `Uint8Array`.
  return typeof sealed === 'object' ? JSON.parse(await vault.open(sealed)) : {};
}

let lastChange: Promise<void> = Promise.resolve();

function change(appId: string, login?: unknown): Promise<void> {
  const made = lastChange.then(async () => {
    const logins = { ...(await read()), [appId]: login };
    await storage.write({ [RECORD]: await vault.seal(JSON.stringify(logins)) });
  });
  lastChange = made.catch(() => {});
  return made;
}

export const sharedStore: SharedStore & { put(appId: string, login: unknown): Promise<void> } = {
  save: (login) => change(THIS_APP, typeof login === 'string' ? JSON.parse(login) : login),
  async read() {
    await lastChange;
    const logins = await read();
    return facts.os === 'ios' ? Object.values(logins) : logins;
  },
  clear: () => change(THIS_APP),
  /** Test handle: stores a login of another app, as if the viewer had signed in there. */
  put: change,
};
