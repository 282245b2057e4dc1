/*
 * Measures what a large stored state costs: the main thread's time for one write, and the carrying
 * of an old record to today's shape. Both use the same generated record, with a version that suits
 * the case.
 */
import type { Figure } from '../figure';
import { seconds } from '../watchedPage';

/**
 * A stored state of about 5 MB, like that of a viewer after a season with lyrics, cards and chats.
 */
function bigRecord(version: number): string {
  // A card takes about 230 characters, 190 of them its text, so 20,000 cards make about 4.7
  // million.
  const cards = Array.from({ length: 20_000 }, (_, id) => ({
    id,
    name: `Kort ${id}`,
    text: 'En refräng som alla kan sjunga med i. '.repeat(5),
  }));
  return JSON.stringify({ rezeduzi3: { cards }, version });
}

export const figures: Figure[] = [
  {
    name: 'Main thread for one write of a 5 MB state',
    unit: 'ms',
    most: 4,
    async measure(watched) {
      const { page } = watched;
      // The second after the dispatch belongs to the measured span, so a write that starts a
      // little later is included.
      const send = (action: object) =>
        page.evaluate((sent) => void window.app.store.dispatch(sent), action).then(seconds(1));
      await watched.welcome();
      await watched.untilAppIsThere();
      await watched.atRest();
      await page.evaluate((k19) => window.app.device.storage.write({ k19 }), bigRecord(52));
      // The app reads its storage when it starts, so it has to load again to take over the big
      // record.
      await watched.welcome();
      await seconds(3)();
      await watched.dispatch({ type: 'setTopics', data: 2 });
      await seconds(1)();
      const nothing = await watched.mainThreadTime(() => send({ type: 'nothing' }));
      const write = await watched.mainThreadTime(() => send({ type: 'setTopics', data: 3 }));
      // An action that changes nothing gives the base: 9 ms with the write and 6 without give 3.
      // Chance can make the difference negative, which counts as 0.
      return Math.max(0, write - nothing);
    },
  },
  {
    name: 'Carrying a 5 MB record to today’s shape, by the time to parse it',
    most: 0.5,
    varies: true,
    async measure(watched) {
      await watched.welcome();
      await watched.untilAppIsThere();
      return watched.page.evaluate((text) => {
        const begun = performance.now();
        const record = JSON.parse(text);
        const parsed = performance.now();
        window.app.migrate(record, 0);
        return (performance.now() - parsed) / (parsed - begun);
      }, bigRecord(0));
    },
  },
];
