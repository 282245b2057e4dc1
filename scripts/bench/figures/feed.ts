/*
 * Measures the start feed: idle commits, cards drawn or mounted, late frames while scrolling and
 * requests at sign-in. `publish` sends a post through the backend as an event, and the figures for
 * a new post and for 1,000 posts build on it. `cardsDrawnBy` and `askedAtSignIn` make figures that
 * differ in the action or in the pattern of requests.
 */
import { isReady } from '../../../e2e/support/way';
import type { Figure } from '../figure';
import { idleOn } from '../usualFigures';
import { seconds, type WatchedPage } from '../watchedPage';
import { longList } from './list';

const CARD = '[role=article]';

const publish = ({ control }: WatchedPage, id: string, at = Date.now()) => {
  // Derived from the time, so that posts a millisecond apart differ: the sentence comes one to
  // four times, and the likes run from 0 to 49.
  const content = `Inlägg ${id}. ${'Vilken kväll det är i Kvarnhamn! '.repeat(1 + (at % 4))}`;
  const post = { type: 'BRAKKO_NEWS', userId: 'editors', program: 'kv', numLikes: at % 50 };
  const payload = { ...post, id, content, createdAt: new Date(at).toISOString() };
  return control.post('event', { field: 'onCreateGlobalPost', payload });
};

async function thousandPosts(watched: WatchedPage) {
  await watched.signedIn('/feed/init');
  const now = Date.now();
  // Each post is a millisecond older than the one before, so no two of them share a time.
  for (let count = 0; count < 1000; count++) await publish(watched, `p${count}`, now - count);
  await watched.atRest();
  return watched.page.getByTestId('posts');
}

function cardsDrawnBy(name: string, act: (watched: WatchedPage) => Promise<unknown>): Figure {
  return {
    name: `Cards drawn for ${name}`,
    most: 1,
    async measure(watched) {
      // Lo has all trophies already, because a new one would bring a post.
      await watched.control.post('user', { userId: 'lo', trophies: 'all' });
      await watched.signedIn('/feed/init');
      // A click scrolls to its target by itself. Doing so beforehand keeps the cards that this
      // draws out of the count.
      await watched.page
        .getByTestId('post-welcome')
        .getByLabel('Reagera', { exact: true })
        .scrollIntoViewIfNeeded();
      await seconds(2)();
      await watched.atRest();
      const work = () => act(watched).then(seconds(1));
      return (await watched.redraws(work, watched.page.locator(CARD))).redrawn;
    },
  };
}

function askedAtSignIn(name: string, like: RegExp, most: number): Figure {
  return {
    name: `${name} from a sign-in to the first post`,
    most,
    async measure(watched) {
      // Opened before the login, so that the counting can begin with the login itself and end with
      // the first post.
      await watched.goto('/?waits=0');
      await isReady(watched.page);
      const user = await watched.control.post('user', { userId: 'lo' });
      return watched.requests(like, async () => {
        await watched.page.evaluate(
          (one) => window.app.store.dispatch(window.app.actions.login(one)),
          user,
        );
        await watched.navigate('/feed/init');
        await watched.page.getByTestId('post-welcome').waitFor();
      });
    },
  };
}

export const figures: Figure[] = [
  idleOn('/feed/init'),
  cardsDrawnBy('a reaction', ({ page }) =>
    page.getByTestId('post-welcome').getByLabel('Reagera', { exact: true }).click(),
  ),
  cardsDrawnBy('a new post', (watched) => publish(watched, 'new', Date.now() - 120_000)),
  {
    name: 'Commits outside the header while its carousel moves',
    most: 0,
    async measure(watched) {
      await watched.control.post('state', { c: { o: 0 } });
      await watched.signedIn('/feed/init');
      return (await watched.redraws(seconds(7), watched.page.getByTestId('live-header')))
        .commitsOutside;
    },
  },
  {
    name: 'Mounted cards of 1,000, on the way to their end',
    most: 20,
    async measure(watched) {
      const list = await thousandPosts(watched);
      const last = watched.page.getByTestId('post-oldvote');
      return watched.mostMounted(CARD, async () => {
        // The wheel acts where the pointer is, so the pointer has to be over the list.
        await list.hover();
        await watched.scroll(list, 4000);
        // The last post is mounted when the list comes near its end, so its presence tells that
        // the way is done.
        while (!(await last.count())) await watched.page.mouse.wheel(0, 20_000).then(seconds(0.1));
      });
    },
  },
  {
    name: 'Late frames while 1,000 posts scroll',
    unit: '%',
    varies: true,
    async measure(watched) {
      const list = await thousandPosts(watched);
      return (await watched.frames(() => watched.scroll(list, 10_000))).percent;
    },
    beside: {
      name: 'plain rows',
      mostTimes: 1.5,
      // `longList` is awaited first, so its preparation stays out of the counted frames. If 4 %
      // are late here, the feed may have up to 6 %.
      measure: async (watched) => (await watched.frames(await longList(watched))).percent,
    },
  },
  askedAtSignIn('GetGlobalFeed', /GetGlobalFeed/, 2),
  askedAtSignIn('GetUserFeed', /GetUserFeed/, 2),
  askedAtSignIn('Films', /\/clips\//, 0),
];
