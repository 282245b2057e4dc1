/*
 * Drives the app against a service that the tests steer through `control`, which orders failures,
 * changes the show's state and keeps a log of calls. The first group opens the app for a viewer
 * who has signed in before, and checks what becomes of that sign-in and its tokens. The second
 * starts from an app that is ready, and checks polling, planned changes, file fetches and push
 * messages. Results are read from two sides: the page's store through `state`, and the log. A
 * failure is ordered before the step that triggers the call, since the app may call at once.
 */
import { expect, test, type Control } from '../support/app';
import { show } from '../support/phone';
import { freezes, passes, rests, takesClock } from '../support/time';
import { isAt, isReady, pathOf } from '../support/way';

/**
 * The result is source text: `page.evaluate` runs it in the page, where `s` is the store's state
 * at that moment. `member` is pasted in as code, so it must be an expression that starts from `s`,
 * as in `state('s.app.tsDiff')`.
 */
const state = (member: string) =>
  `(() => { const s = window.app.store.getState(); return ${member}; })()`;

test.describe('a stored viewer', () => {
  test.beforeEach(async ({ open, signIn, control }) => {
    await control.holdShow();
    const page = await open();
    await isReady(page);
    await signIn();
    // Leave the app, so that calls of this sign-in don't meet the failures that a test orders.
    await page.goto('about:blank');
  });
  const loginCalls = (control: Control) => control.log(0, /POST \/login\/login/);

  test('is signed in again with one call, which sets the clock', async ({ open, control }) => {
    await control.post('reset');
    const page = await open();
    await expect.poll(async () => (await loginCalls(control)).length).toBe(1);
    const [{ body, user }] = await loginCalls(control);
    expect(user).toBe('lo');
    // Sorting makes the check independent of the order of the keys: the body holds `udid` alone or
    // `postal_code,udid`, and nothing else.
    expect(Object.keys(body).sort().join()).toMatch(/^(postal_code,)?udid$/);
    expect(body.udid).toMatch(/^[\w-]{7}$/);
    await isReady(page);
    expect(Math.abs(await page.evaluate(state('s.app.tsDiff')))).toBeLessThan(5000);
  });

  for (const [name, failure] of Object.entries({
    'with a service in trouble': { status: 500 },
    'without an answer': { drop: true },
  })) {
    test(`opens the app ${name}`, async ({ open, control }) => {
      await control.post('fail', { path: '/login/login', times: 99, ...failure });
      const page = await open();
      await isReady(page);
      expect(await page.evaluate(state('s.user.currentUserId'))).toBe('lo');
      // Marking after the app is ready leaves out the polls of the start, so the count shows that
      // polling goes on while the sign-in still fails.
      const since = await control.mark();
      await expect.poll(() => control.count(/static\/state/, since)).toBeGreaterThan(0);
    });
  }

  test('gets a new pair of tokens when the old one has expired', async ({ open, control }) => {
    await control.post('reset');
    await control.post('expire');
    const page = await open();
    await isReady(page);
    const renewals = await control.log(0, /token\/refresh/);
    expect(renewals).toHaveLength(1);
    // Logins that failed may stand earlier in the log, so only the last one has to be 200. The
    // renewal, however, must have happened exactly once.
    const logins = (await loginCalls(control)).map(({ status }) => status);
    expect(logins.at(-1)).toBe(200);
    expect(await page.evaluate(state('s.user.currentUserId'))).toBe('lo');
  });

  // A 401 with `INVALID_GRANT` ends the sign-in and leaves `currentUserId` null, while a 503 keeps
  // `lo`.
  for (const { answer, stays } of [
    { answer: { type: 'INVALID_GRANT', status: 401 }, stays: false },
    { answer: { type: 'X', status: 503 }, stays: true },
  ]) {
    test(`${stays ? 'stays' : 'leaves'} when a renewal answers ${answer.type}`, async ({
      open,
      control,
    }) => {
      await control.post('expire');
      await control.post('fail', {
        path: '/tavo/token/refresh',
        status: answer.status,
        body: answer,
        times: 99,
      });
      const page = await open();
      const user = () => page.evaluate(state('s.user.currentUserId'));
      await isReady(page);
      await expect.poll(user).toBe(stays ? 'lo' : null);
    });
  }

  test('subscribes to messages only with the permission', async ({ open, control }) => {
    const page = await open();
    await isReady(page);
    // A call that must not come can't be waited for, so it gets 1.5 seconds to turn up before the
    // log is read.
    await rests(page, 1500);
    expect(await control.log(0, /account\/subscribe/)).toEqual([]);
    await page.evaluate(() => window.app.device.push.setPermission('granted'));
    await page.reload();
    await page.waitForFunction(() => !!window.app);
    // The reload builds `window.app` anew, so the permission is given again, and only once the new
    // object exists.
    await page.evaluate(() => window.app.device.push.setPermission('granted'));
    await expect
      .poll(async () => (await control.log(0, /account\/subscribe/)).at(-1)?.body)
      .toMatchObject({ platform: 'android', token: expect.any(String) });
    await expect.poll(() => page.evaluate(state('s.app.pushToken'))).toBeTruthy();
  });
});

test.describe('the broadcast', () => {
  test.beforeEach(async ({ start, control }) => {
    await control.holdShow();
    await isReady(await start());
  });

  test('is followed: at once by a poll, to the second by a plan', async ({ page, control }) => {
    await control.post('state', { c: { o: 304, v: 0 } });
    const onStage = () => page.evaluate(state('s.app.state.current.onStage'));
    await expect.poll(onStage).toBe(304);
    expect(await page.evaluate(state('s.app.state.current.voting'))).toBe(false);

    const due = Date.now() + 14_000;
    await control.post('state', { n: { o: 305, ts: due } });
    // Subscribing inside the page records the moment of the change itself. Asking repeatedly from
    // the test would add the delay between two questions to the measured time.
    const moment = await page.evaluate(
      () =>
        new Promise<number>((resolve) => {
          const stop = window.app.store.subscribe(() => {
            if (window.app.store.getState().app.state.current.onStage !== 305) return;
            stop();
            resolve(Date.now());
          });
        }),
    );
    const tsDiff = await page.evaluate<number>(state('s.app.tsDiff'));
    // `moment` is read from the page's clock and `tsDiff` takes out its lead over the service.
    // With a lead of 40 ms, a change seen at `due` + 190 gives 190 - 40 = 150 ms late. A negative
    // result means too early, of which 300 ms are allowed.
    const late = moment - tsDiff - due;
    expect(late).toBeGreaterThan(-300);
    // A busy machine may be late, but not as late as the next poll.
    expect(late).toBeLessThan(2000);
  });

  test('only files with a new version are fetched, one after the other', async ({
    page,
    control,
  }) => {
    const life = (data: boolean) =>
      page.evaluate((on) => window.app.store.dispatch({ type: 'startStopLife', data: on }), data);
    // Move the clock by hand: while it runs, the main loop could poll at any second.
    const polls = () => life(true).then(() => page.clock.runFor(100));
    // The loop is stopped and gets 300 ms to finish what it had begun before the clock freezes.
    // From then on a poll comes only when `polls` starts the loop and runs the clock for 100 ms.
    await takesClock(page);
    await life(false);
    await rests(page, 300);
    await freezes(page);
    for (const path of ['5/lineup', '5/results', 'features']) {
      await control.post('file', { path, merge: {} });
    }
    // `files` reads `since` anew at each call, so setting it again below starts an empty list for
    // the next round.
    let since = await control.mark();
    const files = async () =>
      (await control.log(since, /GET \/static/)).map(({ path }) => path.replace('/static/', ''));
    await polls();
    // The order counts, as `toEqual` compares the whole list. Two changed files under `5/` arrive
    // as one `5/combined`, while a single one, as in the next round, is fetched by its own path.
    await expect.poll(files).toEqual(['state', '5/combined', 'features']);

    await life(false);
    await control.post('file', { path: '5/results', merge: {} });
    since = await control.mark();
    await polls();
    await expect.poll(files).toEqual(['state', '5/results']);
    await page.clock.resume();
    await rests(page, 300);
    // A handle keeps the very object in the page, where a returned value would be a copy. The
    // comparison by `===` below thus shows that a poll without news leaves `app` untouched.
    const before = await page.evaluateHandle(() => window.app.store.getState().app);
    await expect.poll(files).toEqual(['state', '5/results', 'state']);
    await rests(page, 300);
    expect(await page.evaluate((app) => app === window.app.store.getState().app, before)).toBe(
      true,
    );
  });

  test('a new file that fails disturbs nobody, and the next poll takes it', async ({
    page,
    control,
  }) => {
    // The failure must be in place before the new version is posted, or a poll in between could
    // fetch the file successfully and the log would lack the 500.
    await control.post('fail', { path: '/static/5/lineup', status: 500 });
    await control.post('file', { path: '5/lineup', merge: {} });
    await expect
      .poll(async () => (await control.log(0, /5\/lineup/)).map(({ status }) => status), {
        timeout: 25_000,
      })
      .toEqual([500, 200]);
    expect(await page.evaluate(state('s.life.prompt'))).toBeNull();
  });

  test('another season has a screen of its own, but not at a start', async ({
    page,
    open,
    control,
  }) => {
    await control.post('state', { c: { s: 4 } });
    await isAt(page, '/seasonschange');
    await open();
    await isReady(page);
    await rests(page, 500);
    expect(await pathOf(page)).not.toBe('/seasonschange');
  });

  test('a hidden app asks nothing; back in front it asks at once', async ({ page, control }) => {
    await takesClock(page);
    const polls = () => control.count(/static\/state/);
    await show(page, 'background');
    await rests(page, 500);
    const before = await polls();
    await passes(page, 11);
    expect(await polls()).toBe(before);
    // With the clock frozen before the app returns to the front, just 100 ms pass, so exactly one
    // more poll can be expected.
    await freezes(page);
    await show(page, 'active');
    await page.clock.runFor(100);
    await expect.poll(polls).toBe(before + 1);
  });

  test('a data message is shown with its place', async ({ page }) => {
    const data = { title: 'Nu', body: 'Rösta!', place: 'Kvarnhamn' };
    await page.evaluate(
      (sent) => window.app.device.push.deliver({ data: sent, sentTime: 7 }, 'background'),
      data,
    );
    await expect
      .poll(() => page.evaluate(() => window.app.device.push.shown))
      .toMatchObject([{ body: 'Rösta!', longText: 'Kvarnhamn', sentTime: 7 }]);
  });

  test('a tapped message leads somewhere, but not before anybody is signed in', async ({
    page,
  }) => {
    const tap = (data: object) =>
      page.evaluate((message) => window.app.device.push.deliver({ data: message }, 'tapped'), data);
    await tap({ link: '/faq', path: '/quiz' });
    const here = () => page.evaluate(() => window.app.store.getState().life.pushPath);
    await expect.poll(here).toBe(false);
    await page.evaluate(() => window.app.store.dispatch({ type: 'userLoggedOut' }));
    await tap({ link: '/faq' });
    await rests(page, 300);
    expect(await here()).toBe(false);
  });
});
