import { loadOnce } from '../storage/loadOnce';
import { storage } from '../storage/storage';

const MOST = 100;

/**
 * Remembers on the device which links or messages the app has followed. The phone may report the
 * same tap again, even at a later start, and then the app must ignore it.
 *
 * `lasts` tells whether the phone may report earlier taps again at this start. If not, the app
 * forgets the earlier links or messages, so that it follows one that is tapped again.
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
