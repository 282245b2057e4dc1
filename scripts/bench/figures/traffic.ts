import { giveHearts } from '../../../e2e/support/hearts';
import { Person } from '../../../e2e/support/person';
import { isReady } from '../../../e2e/support/way';
import { shared, type Figure } from '../figure';
import type { WatchedPage } from '../watchedPage';

const MINUTES = 10;

/** How often the main loop makes each call in ten minutes while the viewer does nothing. */
const DUE: Record<string, number> = {
  // Every ten seconds. While the test moves the page's clock on, real time passes too and adds
  // some.
  'GET /static/state': 6 * MINUTES + 6,
  // Every 190 seconds.
  'GET /cards/checktrade': 4,
  // Every 610 seconds: the list of friends, and then their details.
  'GET /palvo/users/me/friends': 1,
  'POST /friends/get': 1,
};

/** A picture may come once, for example when the header shows the next one. */
const dueOf = (kind: string) => DUE[kind] ?? (/\.(jpg|png)$/.test(kind) ? 1 : 0);

async function begin(watched: WatchedPage, path: string, contest: object) {
  await watched.page.clock.install();
  await watched.control.post('state', { c: contest });
  await watched.control.post('user', { userId: 'lo', trophies: 'all' });
  // A vote names a verified account, which only a real sign-in brings.
  await watched.welcome();
  await isReady(watched.page);
  await new Person(watched.page, watched.control).signsInAs('lo');
  await watched.atRest();
  await watched.navigate(path);
  // Calls right after a start don't count.
  await watched.skip(10);
}

function resting(when: string, contest: object): Figure[] {
  const rest = shared(async (watched) => {
    await begin(watched, '/feed/init', contest);
    return watched.asked(() => watched.skip(MINUTES * 60));
  });
  return [
    {
      name: `Requests a minute at rest on the start page, ${when}`,
      measure: async (watched) => (await rest(watched)).length / MINUTES,
    },
    {
      name: `Requests that aren’t due in those ten minutes, ${when}`,
      most: 0,
      async measure(watched) {
        const asked = await rest(watched);
        let beyond = 0;
        for (const kind of new Set(asked)) {
          const times = asked.filter((one) => one === kind).length;
          if (times > dueOf(kind)) console.log(`    ${kind}: ${times}`);
          beyond += Math.max(0, times - dueOf(kind));
        }
        return beyond;
      },
    },
  ];
}

export const figures: Figure[] = [
  ...resting('on air', { o: 301 }),
  ...resting('off air', { o: 0, l: 0 }),
  {
    name: 'Requests a minute while voting, with five hearts',
    async measure(watched) {
      await begin(watched, '/vote', { o: 301 });
      const asked = await watched.asked(async () => {
        for (let heart = 0; heart < 5; heart++) {
          // Giving a heart takes a second, so the five hearts fill a minute.
          await giveHearts(watched.page);
          await watched.skip(11);
        }
      });
      const sent = await watched.control.log(0, /vote\/set/);
      const taken = sent.filter(({ status }) => status === 200).length;
      if (taken < 5) throw new Error(`The service took ${taken} of five hearts.`);
      return asked.length;
    },
  },
];
