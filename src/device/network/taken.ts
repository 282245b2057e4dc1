import { loadOnce } from '../storage/loadOnce';
import { storage } from '../storage/storage';

const MOST = 100;

/**
 * Remembers on the device which links or messages the app has already followed. What has opened the
 * app may be reported again, though nobody has tapped it again: after a restart of the app's code
 * and, on Android, at later starts too. `lasts` tells whether that can happen at this start. If it
 * can't, whatever the phone reports was tapped just now, so the earlier links or messages are
 * forgotten.
 */
export function createTaken(record: string, lasts = async () => true) {
  const taken = new Set<string>();
  const load = loadOnce(async () => {
    const { [record]: kept } = await storage.read(record);
    const earlier: string[] = typeof kept === 'string' && (await lasts()) ? JSON.parse(kept) : [];
    const now = [...taken];
    taken.clear();
    [...earlier, ...now].forEach((one) => taken.add(one));
  });

  async function keep() {
    await load();
    await storage.write({ [record]: JSON.stringify([...taken].slice(-MOST)) });
  }

  return {
    /**
     * Whether the app has already followed this link or message. If the storage can't be read, this
     * knows only what was followed since the app started.
     */
    async has(one: string): Promise<boolean> {
      await load().catch(() => {});
      return taken.has(one);
    },
    /**
     * Notes that the app follows this link or message. Returns false if the app had already
     * followed it. Until the storage has been read, this knows only what was followed since the app
     * started.
     */
    take(one: string): boolean {
      const isNew = !taken.delete(one);
      taken.add(one);
      void keep().catch(() => {});
      return isNew;
    },
  };
}
