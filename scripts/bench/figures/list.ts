/*
 * Scrolls a gallery list of 5,000 rows and measures its late frames and its mounted rows, with one
 * shared function that opens the list and returns the scrolling as work to be measured.
 */
import type { Figure } from '../figure';
import type { WatchedPage } from '../watchedPage';

const ROW = '[data-testid=list] [role=listitem]';

/**
 * Opens the gallery's list of 5,000 rows, and returns the work of scrolling it for five seconds.
 */
export async function longList(watched: WatchedPage) {
  const { page } = watched;
  await watched.goto('/?gallery=List.rows');
  await page.getByText('Rad 101').waitFor();
  await watched.atRest();
  return async () => {
    await watched.scroll(page.getByTestId('list'), 10_000);
    // A list that stood still would give excellent figures, so row 101 must be gone after the
    // scroll.
    if (await page.getByText('Rad 101').isVisible()) throw new Error('The list has not moved.');
  };
}

export const figures: Figure[] = [
  {
    name: 'Late frames while 5,000 rows scroll',
    unit: '%',
    most: 2,
    varies: true,
    measure: async (watched) => (await watched.frames(await longList(watched))).percent,
  },
  {
    name: 'Mounted rows of 5,000, while they scroll and after being hidden',
    most: 40,
    async measure(watched) {
      const scroll = await longList(watched);
      return watched.mostMounted(ROW, async () => {
        await scroll();
        // Hiding and showing come after the scroll, so rows mounted on the return count too.
        await watched.press('Dölj');
        await watched.press('Visa');
      });
    },
  },
];
