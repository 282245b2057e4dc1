/*
 * Measures the start field: its idle cost, the reading of the season's files and the memory that
 * visits leave behind. The last two are ratios within one run, so they depend less on the
 * machine's speed or the app's size.
 */
import type { Figure } from '../figure';
import { idleOn } from '../usualFigures';

export const figures: Figure[] = [
  idleOn('/gamestate'),
  {
    name: 'Reading the season’s files against their shapes, by parsing them',
    most: 3,
    varies: true,
    async measure(watched) {
      await watched.welcome();
      await watched.untilAppIsThere();
      await watched.atRest();
      return watched.page.evaluate(async () => {
        const text = await (await fetch('/static/5/combined')).text();
        // The browser's clock isn't precise enough for one file.
        const texts = Array<string>(50).fill(text);
        const begun = performance.now();
        // The parsed files are kept, so the second span holds only the reading: 40 ms of parsing
        // and 100 ms of reading give 2.5.
        const files = texts.map((one) => JSON.parse(one));
        const parsed = performance.now();
        files.forEach(window.app.readSeasonFiles);
        return (performance.now() - parsed) / (parsed - begun);
      });
    },
  },
  {
    name: 'Memory after ten visits to the start field, by that after two',
    most: 1.1,
    async measure(watched) {
      async function memoryAfter(visits: number) {
        for (let count = 0; count < visits; count++) {
          await watched.navigate('/gamestate');
          await watched.navigate('/feed/init');
        }
        return watched.memory();
      }
      await watched.signedIn('/feed/init');
      const second = await memoryAfter(2);
      // Eight more visits make ten, and 44 MB after them by 40 MB after two give 1.1.
      return (await memoryAfter(8)) / second;
    },
  },
];
