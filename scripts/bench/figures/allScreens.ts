import { Person } from '../../../e2e/support/person';
import { PLACES } from '../../../e2e/support/places';
import { goTo } from '../../../e2e/support/way';
import { shared, type Figure } from '../figure';
import type { WatchedPage } from '../watchedPage';

/**
 * Screens that aren't visited: the first would begin a game each time, the second restarts the app.
 */
const LEFT_OUT = /^\/(quiz\/init|seasonschange)/;
const WALK = PLACES.filter((place) => !LEFT_OUT.test(place));
const HOME = '/feed/init';
const TICKS_A_ROUND = 10;

/** Opens every screen and each of its tabs, and ends at the start page. */
async function walk(watched: WatchedPage, onEach?: (screen: string) => Promise<void>) {
  const { page } = watched;
  const tabs = page.getByRole('tab');
  const seen = new Set<string>();
  for (const place of WALK) {
    await goTo(page, place);
    await watched.untilAnswered();
    const path = await page.evaluate(() => window.app.path());
    if (seen.has(path)) continue;
    seen.add(path);
    await onEach?.(path);
    for (let tab = 1; tab < (await tabs.count()); tab++) {
      await tabs.nth(tab).dispatchEvent('click');
      await watched.untilAnswered();
      await onEach?.(`${path}, tab ${tab + 1}`);
    }
  }
  await watched.navigate(HOME);
}

const threeRounds = shared(async (watched) => {
  await watched.page.clock.install();
  // Lo has all trophies already, because a new one would bring a banner and a post.
  await watched.control.post('user', { userId: 'lo', trophies: 'all' });
  await watched.signedIn(HOME);
  const held = async () => ({
    memory: await watched.memory(),
    ...(await watched.nodesAndListeners()),
  });
  const idle = () => watched.commits(() => watched.skip(TICKS_A_ROUND));
  const showTv = (chatVideoVisible: boolean) =>
    new Person(watched.page, watched.control).does('updateProfile', { chatVideoVisible });
  const restless: string[] = [];
  await walk(watched);
  const first = await held();
  // Hide the small TV above a chat, because it always changes a little.
  await showTv(false);
  await walk(watched, async (screen) => {
    // Name a screen only if it changes in three rounds in a row: at first, something may still be
    // arriving or sliding in.
    if ((await idle()) && (await idle()) && (await idle())) restless.push(screen);
  });
  await showTv(true);
  await walk(watched);
  return { first, third: await held(), sockets: watched.sockets, restless };
});

const growthOf = (what: 'memory' | 'nodes' | 'listeners', name: string, unit?: string): Figure => ({
  name: `${name} after three rounds through all screens`,
  unit,
  measure: async (watched) => (await threeRounds(watched)).third[what],
  beside: {
    name: 'after the first',
    mostTimes: 1.15,
    measure: async (watched) => (await threeRounds(watched)).first[what],
  },
});

export const figures: Figure[] = [
  growthOf('memory', 'Memory', 'MB'),
  growthOf('nodes', 'Nodes of the page'),
  growthOf('listeners', 'Listeners'),
  {
    name: 'Sockets after three rounds through all screens',
    most: 1,
    measure: async (watched) => (await threeRounds(watched)).sockets,
  },
  {
    name: 'Screens that commit in ten idle ticks',
    most: 0,
    async measure(watched) {
      const { restless } = await threeRounds(watched);
      for (const screen of restless) console.log(`    ${screen}`);
      return restless.length;
    },
  },
];
