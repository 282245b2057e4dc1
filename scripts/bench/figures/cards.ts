/*
 * Measures the screens of the cards: commits, faces and rows drawn or mounted, requests and loaded
 * scripts. Most figures start with `opened`, which signs in on a path and returns when the
 * pictures are there and the page is at rest. Some give the backend more cards or friends before
 * that, so that the app meets them when it signs in. The action to judge then runs inside a
 * counter of `WatchedPage`, which keeps the preparation out of the result.
 */
import { range } from '../../../src/core/values/numbers';
import type { Figure } from '../figure';
import { seconds, type WatchedPage } from '../watchedPage';

/** Opens a path of the cards, and waits until it shows something and has stopped moving. */
async function opened(watched: WatchedPage, path: string, testId: string) {
  await watched.control.post('user', { userId: 'lo', trophies: 'all' });
  await watched.signedIn(path);
  // The thing is awaited before the pictures because `every` is true of an empty list: a page with
  // no faces yet would pass at once.
  const thing = watched.page.getByTestId(testId).first();
  await thing.waitFor();
  // The backend draws a picture when it is first asked for, which takes a while.
  await watched.page.waitForFunction(() =>
    [...document.querySelectorAll('[data-testid=card-front]')].every((face) =>
      face.querySelector('img[src^="blob:"]'),
    ),
  );
  await seconds(3)();
  await watched.atRest();
  return thing;
}

/** Puts 600 cards into album 7, and gives the viewer every one of them. */
async function withLargeAlbum({ control }: WatchedPage) {
  const ids = range(1, 600).map(String);
  const byId = (tell: (id: string) => unknown) =>
    Object.fromEntries(ids.map((id) => [id, tell(id)]));
  // With status 200, the order `fail` serves to replace an answer by a made-up one.
  const answer = (path: string, body: object) => control.post('fail', { path, status: 200, body });
  await answer('/cardfiles/albums.dev.json', { albums: [{ id: 7, cards: byId(() => 1) }] });
  await answer('/cardfiles/info.7.dev.json', { cards: byId((cardNumber) => ({ cardNumber })) });
  await control.post('cards', { rows: ids.map((i) => ({ i, u: 1 })) });
}

const GIVING = '/rezeduzi/7/cardshare/702/0';

/** Opens the screen to give cards away, with 100 copies of a card and 300 friends. */
async function withManyFriends(watched: WatchedPage) {
  const friends: string[] = [];
  // One after another, as each id comes with the answer. The list goes to lo before `opened` signs
  // in.
  for (const number of range(1, 300))
    friends.push((await watched.control.post('user', { username: `friend${number}` })).userId);
  await watched.control.post('user', { userId: 'lo', friends });
  await opened(watched, GIVING, 'friend-row');
}

export const figures: Figure[] = [
  {
    name: 'Commits in ten idle seconds on the album list',
    most: 0,
    async measure(watched) {
      await opened(watched, '/rezeduzi', 'fill');
      return watched.commits(seconds(10));
    },
  },
  {
    name: 'Commits for a second of the countdown, which alone is drawn',
    most: 1,
    async measure(watched) {
      await opened(watched, '/rezeduzi/5/grid', 'grid501');
      // Three minutes ahead, in seconds and not milliseconds, so that the countdown doesn't run
      // out while it is measured.
      const data = { next: Date.now() / 1000 + 180, album: 5, userId: 'lo' };
      await watched.dispatch({ type: 'addTime', data });
      await seconds(1.5)();
      const place = watched.page.getByRole('timer').locator('..');
      const began = Date.now();
      const { commitsWithin, commitsOutside } = await watched.redraws(seconds(10), place);
      // A commit elsewhere makes the figure NaN, which `judge` counts as a miss whatever the
      // limit. Otherwise the seconds are rounded up: 11 commits in 10.2 seconds are 11 / 11 = 1,
      // so a tick at the edge of the span still fits the limit.
      return commitsOutside ? NaN : commitsWithin / Math.ceil((Date.now() - began) / 1000);
    },
  },
  {
    name: 'Mounted cells of 600, scrolled and after a visit to the stack',
    most: 200,
    async measure(watched) {
      await withLargeAlbum(watched);
      await opened(watched, '/rezeduzi/7/grid', 'grid1');
      const { page } = watched;
      return watched.mostMounted('[data-testid^=grid]', async () => {
        await watched.scroll(page.getByTestId('album-grid'), 4000);
        await page.mouse.click(60, 600);
        // The click goes to a point, not to a named cell, so this makes sure that a stack did
        // open.
        await page.getByTestId('top-card').waitFor();
        await watched.press('Gå tillbaka');
      });
    },
  },
  {
    name: 'Mounted faces of a deck of 300 copies',
    most: 5,
    async measure(watched) {
      await watched.control.post('cards', { rows: [{ i: '701', sn: range(1, 300) }] });
      await opened(watched, '/rezeduzi/7/grid/701/1', 'top-card');
      return watched.mostMounted('[data-testid=card-front]', async () => {
        for (let count = 0; count < 5; count++) await drag(watched, 120);
        // Five cards put away leave #6 on top. If one of the drags sprang back, this wait fails
        // and no number is reported.
        await watched.page.getByTestId('top-card').getByText('#6').waitFor();
      });
    },
  },
  {
    name: 'Commits for a drag that springs back',
    most: 0,
    async measure(watched) {
      await opened(watched, '/rezeduzi/7/grid/701/12', 'top-card');
      // Half the distance that puts a card away in the figure above.
      return watched.commits(() => drag(watched, 60));
    },
  },
  {
    name: 'Commits for 100 readings of the gyroscope',
    most: 0,
    async measure(watched) {
      await opened(watched, '/rezeduzi/7/card/701/12', 'flip-card');
      return watched.commits(async () => {
        for (let count = 0; count < 100; count++) {
          await watched.page.evaluate(() => window.app.device.gyroscope.deliver({ x: 0.1, y: 0 }));
        }
      });
    },
  },
  {
    name: 'Commits and changes of the store for a second check that finds no trade',
    most: 0,
    async measure(watched) {
      await watched.signedIn('/gamestate');
      const check = () =>
        watched.page.evaluate(() =>
          window.app.store.dispatch(window.app.actions.getCardTrades(true)),
        );
      await check();
      await watched.atRest();
      // The check above stays out of the count. Two more follow, one watched for commits and one
      // for changes of the store, and their sum is 0 if neither caused any.
      return (await watched.commits(check)) + (await watched.storeChanges(check));
    },
  },
  {
    name: 'Faces and rows of friends drawn again by a drag of the slider from 1 to 100',
    most: 0,
    async measure(watched) {
      await opened(watched, GIVING, 'friend-row');
      const { page } = watched;
      const { x, y, width, height } = (await page
        .getByRole('slider', { name: 'Antal kort' })
        .boundingBox())!;
      const slide = async () => {
        await page.mouse.move(x + 5, y + height / 2);
        await page.mouse.down();
        await page.mouse.move(x + width, y + height / 2, { steps: 50 });
        await page.mouse.up();
        await page.getByText('100/100').waitFor();
      };
      const others = page.locator('[data-testid=card-front], [data-testid=friend-row]');
      return (await watched.redraws(slide, others)).redrawn;
    },
  },
  {
    name: 'Mounted rows of 300 friends to give a card to',
    most: 60,
    async measure(watched) {
      await withManyFriends(watched);
      const list = watched.page.getByTestId('recipients');
      return watched.mostMounted('[data-testid=friend-row]', () => watched.scroll(list, 4000));
    },
  },
  {
    name: 'Rows drawn again when another of 300 friends is chosen',
    most: 2,
    async measure(watched) {
      await withManyFriends(watched);
      // Without `exact`, friend1 would also find friend10 and friend100.
      const choose = (name: string) =>
        watched.page.getByText(name, { exact: true }).first().click();
      await choose('friend1');
      await watched.atRest();
      const rows = watched.page.getByTestId('friend-row');
      // friend1 is already chosen, so the limit of 2 leaves room for the row that loses the choice
      // and the one that gets it.
      return (await watched.redraws(() => choose('friend10'), rows)).redrawn;
    },
  },
  {
    name: 'Requests for cards and their pictures before the cards are opened',
    most: 0,
    // Counts `/cardfiles/info` or `/cards/7`, but not `/cards/checktrade`, which the lookahead
    // rules out.
    measure: (watched) =>
      watched.requests(/\/cards?(files|bgs)?\/(?!checktrade)|rezeduzi\//, () =>
        watched.signedIn('/gamestate'),
      ),
  },
  {
    name: 'Files of the first JavaScript that hold screens of the cards',
    most: 0,
    async measure(watched) {
      const scripts = await watched.scripts(await watched.welcome());
      return scripts.filter((code) => code.includes('btn_fetch_card')).length;
    },
  },
];

/**
 * Reads the place of the top card anew on each call and drags from its middle, `distance` pixels
 * to the right. The wait at the end lets the card leave or spring back, and it is part of what the
 * callers count.
 */
async function drag({ page }: WatchedPage, distance: number) {
  const { x, y, width, height } = (await page.getByTestId('top-card').boundingBox())!;
  await page.mouse.move(x + width / 2, y + height / 2);
  await page.mouse.down();
  await page.mouse.move(x + width / 2 + distance, y + height / 2, { steps: 10 });
  await page.mouse.up();
  await seconds(1.2)();
}
