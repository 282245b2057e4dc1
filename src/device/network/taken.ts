import { loadOnce } from '../storage/loadOnce';
import { storage } from '../storage/storage';

const MOST = 100;

/**
 * Remembers on the device which links or messages the app has already followed. A phone may report
 * the one that has opened the app a second time: when the app's code restarts and, on Android, at
 * later starts too. `lasts` says whether what was followed before this start still counts.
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
    /** Also true if it was taken at an earlier start, as far as the storage can tell. */
    async has(one: string): Promise<boolean> {
      await load().catch(() => {});
      return taken.has(one);
    },
    /** Returns false if it was taken already, as far as is known by now. */
    take(one: string): boolean {
      const isNew = !taken.delete(one);
      taken.add(one);
      void keep().catch(() => {});
      return isNew;
    },
  };
}
