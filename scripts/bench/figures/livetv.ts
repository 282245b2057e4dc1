/*
 * Measures the live TV: commits and requests while a programme runs, what changes of programme
 * leave behind, and what is loaded before or at its opening. A programme is put on air by an event
 * with a schedule of one item. The film counts as running once the bumper has come and gone, and
 * the helpers build on each other in that order.
 */
import type { Figure } from '../figure';
import { seconds, type WatchedPage } from '../watchedPage';

const BUMPERS = /vinjett/;

function putOnAir({ control }: WatchedPage, ago = 0) {
  // The start is in whole seconds and lies ago seconds back, so with 40 the programme of 600 s has
  // 560 s left.
  const startTime = Math.floor(Date.now() / 1000) - ago;
  const item = { title: 'Repris', videoId: 'tvfilm', startTime, endTime: startTime + 600 };
  return control.post('event', {
    field: 'onCreateStream',
    payload: { schedule: JSON.stringify([item]) },
  });
}

async function untilFilm({ page }: WatchedPage) {
  const bumper = page.getByTestId('bumper');
  // The bumper has to appear first, because waiting for its absence alone would succeed before it
  // was ever there.
  await bumper.waitFor();
  await bumper.waitFor({ state: 'detached' });
}

async function open(watched: WatchedPage) {
  await putOnAir(watched);
  await watched.dispatch({ type: 'openChatOverlay', data: true });
  await untilFilm(watched);
}

async function watching(watched: WatchedPage) {
  await watched.signedIn('/account');
  await open(watched);
}

/** How much a count has grown after twenty changes of programme. */
const leftBehind =
  (count: (watched: WatchedPage) => Promise<number>) => async (watched: WatchedPage) => {
    await watching(watched);
    const before = await count(watched);
    // The start moves back 2 s with each change while about 0.8 s pass, so programmes that follow
    // each other get different start times. Two posts within the same second would otherwise be
    // alike.
    for (let change = 1; change <= 20; change++)
      await putOnAir(watched, 2 * change).then(seconds(0.8));
    // The last change has to be over before the second count, or its bumper would still be
    // included.
    await untilFilm(watched);
    return (await count(watched)) - before;
  };

export const figures: Figure[] = [
  {
    name: 'Commits and GetStream in a minute of a programme, besides its banner’s coming and going',
    most: 0,
    async measure(watched) {
      await watching(watched);
      await watched.page.getByTestId('tv-banner').waitFor();
      let commits = 0;
      const minute = async () => (commits = await watched.commits(seconds(60)));
      // The requests are awaited first, because that run also sets commits. One commit is taken
      // off for the banner, so no request and one commit give 0.
      return (await watched.requests(/GetStream/, minute)) + commits - 1;
    },
  },
  {
    name: 'Video elements and subscriptions more after twenty changes of programme',
    most: 0,
    measure: leftBehind(async ({ control, page }) => {
      const calls = await control.log(0, /SUBSCRIBE/);
      const listening = calls.filter(({ body }) => body.query.includes('OnCreateStream'));
      return listening.length + (await page.locator('video').count());
    }),
  },
  {
    name: 'Listeners to a starting video more after twenty changes of programme',
    most: 0,
    measure: leftBehind(async ({ page }) => {
      const listeners = await page.evaluate(() => window.app.videoListeners());
      // Two counts of 0 would differ by 0 and look like a good result, so an empty count has to
      // fail.
      if (!listeners) throw new Error('Not even the player that runs is counted.');
      return listeners;
    }),
  },
  {
    name: 'Bumpers, films and files of the live TV up to the feed',
    most: 0,
    async measure(watched) {
      const clips = await watched.requests(/vinjett|\/clips\//, () =>
        watched.signedIn('/feed/init'),
      );
      // Files of the live TV are told by this text, so it has to stay the same as in their code.
      return (
        clips + (await watched.scripts()).filter((code) => code.includes('no_breadcast')).length
      );
    },
  },
  {
    name: 'Bumpers fetched at an opening',
    most: 1,
    async measure(watched) {
      await watched.signedIn('/account');
      const fetched = new Set<string>();
      // Listening starts after the sign-in and before the opening. The set holds addresses, so a
      // bumper asked for in several pieces counts once.
      watched.page.on(
        'request',
        (request) => BUMPERS.test(request.url()) && fetched.add(request.url()),
      );
      await open(watched);
      return fetched.size;
    },
  },
];
