/*
 * Runs the whole app against a service that the tests steer through control, and checks what
 * surrounds the pages: start and login, network, push messages, routes, the bar, banners,
 * lockdown, surveys and the change of season. A test usually starts the app, waits for the feed,
 * changes something on the service or in the app's store, and then looks at the screen, the path
 * or the service's log. Since changes arrive with a delay, many steps wait until the store knows
 * of one before the next is made. Counts of requests are taken from a mark when earlier ones would
 * blur them.
 */
import type { BrowserContext, Page } from '@playwright/test';

import { expect, test } from '../support/app';
import { button, fingerAt } from '../support/hands';
import { show, turn } from '../support/phone';
import { freezes, passes, rests } from '../support/time';
import { goTo, isAt, isReady, pathOf, scans } from '../support/way';

/**
 * The function runs inside the page and can't see the test's variables, so the action travels
 * along as an argument.
 */
const dispatch = (page: Page, action: object) =>
  page.evaluate((one) => window.app.store.dispatch(one), action);
const atFeed = (page: Page) => isAt(page, '/feed/init');

async function startsUnderClock(context: BrowserContext, start: () => Promise<Page>) {
  // Must come before the page is opened, so that the app sets its timers on the clock that the
  // test can move. Installed later, it would miss timers that already run.
  await context.clock.install();
  const page = await start();
  await atFeed(page);
  return page;
}

test.describe('a start', () => {
  test('asks for a login only where somebody is stored, and then once', async ({
    open,
    start,
    control,
  }) => {
    const page = await open();
    await isReady(page);
    await expect(button(page, 'MER')).toHaveCount(0);
    // With nobody stored the app opens without trying a login. The count covers the whole test, so
    // the 1 at the end also proves that the start asked just once.
    expect(await control.count(/login\/login/)).toBe(0);
    await start();
    await atFeed(page);
    await expect(button(page, 'MER')).toBeVisible();
    expect(await control.count(/login\/login/)).toBe(1);
  });

  test('that is refused ends at the error screen, which outlives a reload', async ({
    open,
    start,
    control,
  }) => {
    const page = await start();
    await atFeed(page);
    // Posted after the first login has succeeded, so it hits the one that opening the app again
    // sets off for the stored viewer.
    await control.post('fail', {
      path: '/login/login',
      status: 400,
      body: { type: 'GEO_BLOCK' },
    });
    await open();
    // The code shows first and then gives way to the apology, so these checks depend on their
    // order.
    await expect(page.getByText(/^Felkod: GB-LOGI-LOGI/)).toBeVisible();
    await expect(button(page, 'Stäng')).toHaveCount(0);
    const apology = page.getByText('Någonting verkar ha gått snett.');
    await expect(apology).toBeVisible();
    await expect(page.getByText(/^Felkod/)).toHaveCount(0);
    // Opening the app again doesn't clear the error. The button does, and then the bar is back.
    await open();
    await expect(apology).toBeVisible();
    await button(page, 'Försök igen').click();
    await expect(button(page, 'MER')).toBeVisible();
  });

  test('of somebody without a contest account ends signed out', async ({ start }) => {
    const page = await start('ines');
    // The sign-out shows in the store as a null user, which is waited for before the bar is looked
    // for.
    await expect
      .poll(() => page.evaluate(() => window.app.store.getState().user.currentUserId))
      .toBeNull();
    await expect(button(page, 'MER')).toHaveCount(0);
  });

  test('without a network opens the app, and logs in when it is back', async ({
    start,
    open,
    control,
    context,
  }) => {
    // Only after a successful login does the app skip the introduction.
    await atFeed(await start());
    // The login of the first start is already in the log, so the counts below begin here.
    const since = await control.mark();
    await control.post('fail', { path: '/login/login', delayMs: 3000, drop: true });
    const page = await open();
    // The login has to be under way before the network goes; otherwise it might never be sent, and
    // the second count would not be a repeat.
    await expect.poll(() => control.count(/login\/login/, since)).toBe(1);
    await context.setOffline(true);
    const card = page.getByText(/^Det verkar ha hänt något med din anslutning\.\nKoppla upp dig/);
    await expect(card).toBeVisible();
    // The app is usable although the login has had no answer.
    await expect(button(page, 'MER')).toBeVisible();
    await context.setOffline(false);
    await expect(card).toHaveCount(0);
    await expect.poll(() => control.count(/login\/login/, since)).toBe(2);
  });
});

test('a phone that sees no network is believed after four probes', async ({
  start,
  control,
  context,
}) => {
  const page = await startsUnderClock(context, start);
  const report = (isConnected: boolean) =>
    page.evaluate((value) => window.app.device.network.report(value), isConnected);
  // The service still answers this probe, so one report from the phone isn't enough and the app
  // goes on as connected.
  await report(false);
  await expect.poll(() => control.count(/GET \/probe/)).toBe(1);
  const isConnected = () => page.evaluate(() => window.app.store.getState().life.isConnected);
  expect(await isConnected()).toBe(true);

  await control.post('fail', { path: '/probe', status: 503, times: 4 });
  await report(false);
  await expect.poll(isConnected).toBe(false);
  // One probe that was answered and four that failed make five, and no sixth follows once the app
  // has given up.
  expect(await control.count(/GET \/probe/)).toBe(5);
  // The main loop ends at its next tick, which may still poll.
  await passes(page, 1);
  const since = await control.mark();
  await passes(page, 11);
  // While the app believes itself offline it stops asking for the state; the next report of a
  // network starts it again.
  expect(await control.count(/static\/state/, since)).toBe(0);
  await report(true);
  await expect.poll(() => control.count(/static\/state/, since)).toBeGreaterThan(0);
});

test('a push message that is tapped leads on when the app is back in front', async ({
  start,
  control,
  context,
}) => {
  const page = await startsUnderClock(context, start);
  await show(page, 'background');
  // The rest lets a request that was just on its way reach the log before the mark is set.
  await rests(page, 500);
  const since = await control.mark();
  // In the background the path is merely kept: the page stays where it is and no state is fetched.
  // Coming to the front makes the app go there and start polling again.
  await dispatch(page, { type: 'setPushPath', data: '/faq' });
  await passes(page, 11);
  expect(await control.count(/static\/state/, since)).toBe(0);
  expect(await pathOf(page)).toBe('/feed/init');
  await show(page, 'active');
  await isAt(page, '/faq');
  await expect.poll(() => control.count(/static\/state/, since)).toBeGreaterThan(0);
});

test('a code scanned in the arena welcomes the viewer and tells their friends', async ({
  start,
  control,
}) => {
  const page = await start();
  await atFeed(page);
  // Trophies may be posted along the way, and they would upset the count.
  const posts = async () => (await control.posts()).filter(({ type }) => type !== 'TROPHY');
  // An unknown code must leave no post. The single post found below, with the id of the second
  // code, proves it.
  await scans(page, 'NOTHING-KNOWN');
  await scans(page, 'ARENA-3');
  await expect(page.getByText('Välkommen till Kvarnhamn')).toBeVisible();
  await expect.poll(async () => (await posts()).length).toBe(1);
  expect((await posts())[0]).toMatchObject({
    type: 'CHECKIN',
    comp: 3,
    content: '{"id":"ARENA-3"}',
  });
});

test.describe('the routes', () => {
  const opens = async (page: Page, from: string, to: string) => {
    await goTo(page, from);
    await isAt(page, to);
  };

  test('lead a child past what is not for it', async ({ start }) => {
    const page = await start('milo');
    await atFeed(page);
    await opens(page, '/account/theme', '/account/profile_select');
    await opens(page, '/survey/12', '/feed/init');
    await opens(page, '/prediction/4', '/feed/init');
  });

  test('know the competition and the start order of this very moment', async ({
    start,
    control,
  }) => {
    const page = await start();
    await atFeed(page);
    await goTo(page, '/gamestate');
    await control.post('state', { c: { c: 4 } });
    const competition = () =>
      page.evaluate(() => window.app.store.getState().app.state.current.competitionNr);
    // The route picks its target from the store, so the store must hold competition 4 before the
    // path without a number is opened.
    await expect.poll(competition).toBe(4);
    await opens(page, '/prediction', '/prediction/4');
    await goTo(page, '/gamestate');
    await control.post('file', {
      path: '5/lineup',
      merge: { season: { settings: { startOrder: false } } },
    });
    // The file says false, but the store holds it as 0. Once it is there, the same path that has
    // just worked leads back to the feed.
    await expect
      .poll(() =>
        page.evaluate(() => window.app.store.getState().lineup.seasonInfo.settings.startOrder),
      )
      .toBe(0);
    await opens(page, '/prediction/4', '/feed/init');
  });
});

test.describe('the bar', () => {
  test('lifts its menus, and goes on when they have sunk', async ({ start }) => {
    const page = await start();
    await atFeed(page);
    const band = page.locator('path[d^="M0,25"]');
    // The upper line is level at y 25 as far as x 115, climbs 24 to y 1 at x 215, the middle of
    // the 430 width, and is back at 25 at x 315.
    await expect(band).toHaveAttribute(
      'd',
      'M0,25h115c60,0,55,-24,100,-24c45,0,40,24,100,24H430V95H0v95z',
    );
    await button(page, 'MER').click();
    const settings = page.getByText('Mina inställningar');
    const name = page.getByText('LoSandvik');
    // Waits until the menu has risen completely, so that the next click doesn't meet it on its way
    // up.
    await expect(name).toBeInViewport({ ratio: 1 });
    await page.mouse.click(200, 100);
    await expect(settings).toHaveCount(0);
    await button(page, 'MER').click();
    await expect(name).toBeInViewport({ ratio: 1 });
    // Choosing an entry must both lead on and leave no menu behind on the new page.
    await button(page, 'Kvinto quiz').click();
    await isAt(page, '/quiz');
    await expect(settings).toHaveCount(0);
  });

  test('lets the page have the touches beside its arc', async ({ start }) => {
    const page = await start();
    await atFeed(page);
    const news = page.getByRole('heading', { name: 'Kvintoflödet' });
    await expect(news).toBeInViewport();
    const bar = (await page.getByRole('navigation').boundingBox())!;
    // This point lies within the bar's box but beside the arc. If the box swallowed touches there,
    // the drag would not scroll the page and the heading would stay in view.
    const finger = await fingerAt(page, { x: 40, y: bar.y + 10 });
    await finger.moveBy({ y: -600 });
    await finger.lift();
    await expect(news).not.toBeInViewport();
  });

  test('offers the vote only while there is something to vote for', async ({ start, control }) => {
    const page = await start();
    await atFeed(page);
    await expect(button(page, 'RÖSTA')).toBeEnabled();
    await control.post('state', { c: { l: 0 } });
    await expect(button(page, 'RÖSTA')).toBeDisabled();
    // This fails if what lies behind the bar would get a touch on the edge of the grey button.
    await button(page, 'RÖSTA').hover({ position: { x: 40, y: 3 } });
  });

  test('counts unread messages as they arrive, also after a new token', async ({
    start,
    control,
  }) => {
    const page = await start();
    await atFeed(page);
    // The button shows a total over the groups. It starts at 6; with 5 unread in koren it is 9 and
    // with 7 it is 11, so the other groups hold 4 and koren began with 2.
    const count = (number: number) => button(page, 'GRUPPER').getByText(String(number));
    await expect(count(6)).toBeVisible();
    const tell = (unread: number) =>
      control.post('event', {
        field: 'onUserUnreadMessages',
        payload: { userId: 'lo', groupId: 'koren', count: unread },
      });
    // While the socket for a new token opens, an event is lost. So send it again.
    const hears = (unread: number, total: number) =>
      expect(async () => {
        // An event carries the group's full count, not an increase, so sending it again can't
        // raise the total twice.
        await tell(unread);
        await expect(count(total)).toBeVisible({ timeout: 1000 });
      }).toPass();
    await hears(5, 9);
    await control.post('expire');
    // Tells the same 5 as before, so the total stays 9 whether this event arrives or is lost. The
    // 11 below can then come only from events sent after the token was refreshed.
    await tell(5);
    await expect.poll(() => control.count(/token\/refresh/)).toBe(1);
    await hears(7, 11);
  });

  test('asks a child for its guardian, save for the settings', async ({ start }) => {
    const page = await start('milo');
    await atFeed(page);
    const opened = () =>
      page.evaluate(() => {
        const { overlay, chatoverlay } = window.app.store.getState().life;
        return { guardian: !!overlay, liveTv: !!chatoverlay };
      });
    for (const name of ['Kvinto quiz', 'kvinto-tv']) {
      await button(page, 'MER').click();
      await button(page, name).click();
      await expect.poll(opened).toEqual({ guardian: true, liveTv: false });
      expect(await pathOf(page)).toBe('/feed/init');
      // Without this the guardian's overlay of the first round would still be open, and the second
      // round would pass without asking.
      await dispatch(page, { type: 'closeOverlay' });
    }
    // The settings are the exception: a child gets there without the overlay, and the bar leaves
    // the screen.
    await button(page, 'MER').click();
    await page.getByText('Mina inställningar').click();
    await isAt(page, '/account/profile_select');
    await expect(button(page, 'MER')).toHaveCount(0);
  });
});

test('turning the phone lays the live TV across the screen', async ({ start }) => {
  const page = await start();
  await atFeed(page);
  const isOpen = () => page.evaluate(() => !!window.app.store.getState().life.chatoverlay);
  await turn(page, 'landscape');
  expect(await isOpen()).toBe(true);
  await expect(button(page, 'MER')).toHaveCount(0);
  // For a second after the live TV has closed, turning the phone doesn't open it. Stop the clock,
  // so that this second doesn't pass.
  await freezes(page);
  await turn(page, 'portrait');
  expect(await isOpen()).toBe(false);
  // No time has passed since the live TV closed, so this turn must have no effect.
  await turn(page, 'landscape');
  expect(await isOpen()).toBe(false);
  await page.clock.resume();
  // A little over the second in which turning is ignored, so what follows depends on the page
  // alone: a group page keeps the live TV shut, the feed opens it.
  await rests(page, 1100);
  await goTo(page, '/groups/7');
  await turn(page, 'landscape');
  expect(await isOpen()).toBe(false);
  await goTo(page, '/feed');
  await turn(page, 'landscape');
  expect(await isOpen()).toBe(true);
});

test.describe('banners', () => {
  test('show the teasers on top, and again after a restart', async ({ open, start, control }) => {
    const teaser = (body: string) => ({
      t: 's',
      l: 'app://tippa/4',
      txt: JSON.stringify({ body }),
    });
    await control.post('file', {
      path: '5/results',
      merge: { teasers: [teaser('Telefonerna vilar'), teaser('Snart final')] },
    });
    const page = await start();
    const alerts = page.getByRole('alert');
    await expect(alerts).toHaveText([/Telefonerna vilar/, /Snart final/]);
    await dispatch(page, {
      type: 'addNotice',
      data: { id: 1, type: 'notice', mess: 'Hej', timed: false, link: 'app://', prio: 3 },
    });
    await expect(alerts).toHaveText([/Telefonerna vilar/, /Snart final/, /Hej/]);
    // The button inside a banner closes that one and leaves the others. A click on the banner
    // itself follows its link, which for the last one leads no further than the feed.
    await alerts.first().getByRole('button').click();
    await expect(alerts).toHaveText([/Snart final/, /Hej/]);
    await alerts.last().click();
    await expect(alerts).toHaveText([/Snart final/]);
    expect(await pathOf(page)).toBe('/feed/init');
    // Works because one banner is left: a click on a locator that matches several elements fails.
    await alerts.click();
    await isAt(page, '/prediction/4');
    await open();
    // Closing a teaser holds just until the app is opened again. The notice from the store is gone
    // for good.
    await expect(alerts).toHaveText([/Telefonerna vilar/, /Snart final/]);
  });

  test('tell of a new rank, once', async ({ start, control }) => {
    const page = await start();
    await atFeed(page);
    const rise = () =>
      control.post('event', {
        field: 'onRankUpdated',
        payload: { userId: 'lo', rank: { rank: 5, score: 230 } },
      });
    const banner = page.getByRole('alert').filter({ hasText: 'Grattis! Ny nivå!' });
    // The app may not be listening yet when the first event is sent, so the event is repeated
    // until the banner appears.
    await expect(async () => {
      await rise();
      await expect(banner).toContainText('5', { timeout: 1000 });
    }).toPass();
    await expect(banner).toHaveCount(0);
    // The rank is 5 already, so the same event must bring nothing. The pause gives a wrong banner
    // time to show.
    await rise();
    await rests(page, 1000);
    await expect(banner).toHaveCount(0);
  });

  test('call to the second broadcast of a run, not to the first', async ({ start, control }) => {
    const page = await start();
    await atFeed(page);
    const call = page.getByText('Nu kör vi! Tävlingen är igång!');
    const isLive = () => page.evaluate(() => window.app.store.getState().app.state.current.live);
    await control.post('state', { c: { l: 0 } });
    // The app must have noticed the end of the first broadcast. If the new one were posted
    // earlier, it might see no change at all and never call.
    await expect.poll(isLive).toBe(false);
    await expect(call).toHaveCount(0);
    await control.post('state', { c: { l: 1 } });
    await expect(call).toBeVisible();
  });
});

test('lockdown takes the viewer along and brings them back', async ({ start, control }) => {
  const page = await start();
  await atFeed(page);
  const lock = (lockdown: number) =>
    control.post('file', { path: 'settings', merge: { settings: { lockdown } } });
  await control.post('state', { c: { l: 0 } });
  // Waits until the app knows that nothing is live, so that the start of the broadcast below
  // happens during the lockdown.
  await expect(button(page, 'RÖSTA')).toBeDisabled();
  await lock(1);
  await expect(page.getByText('Snart är vi igång')).toBeVisible();
  await expect(button(page, 'MER')).toHaveCount(0);
  // The broadcast begins while the lockdown still holds, and takes the viewer to the vote. Lifting
  // the lockdown brings them back to the feed, and the bar with it.
  await control.post('state', { c: { l: 1 } });
  await isAt(page, '/vote/start');
  await lock(0);
  await atFeed(page);
  await expect(button(page, 'MER')).toBeVisible();
});

test('an active survey opens by itself', async ({ start, control }) => {
  await control.post('file', { path: 'features', merge: { activeSurvey: '12' } });
  const page = await start();
  await isAt(page, '/survey/12');
});

test('a survey waits until somebody has planned a watch party', async ({ start, control }) => {
  const page = await start();
  await atFeed(page);
  await goTo(page, '/groups/gatan');
  await button(page, 'Skapa ett watchparty').click();
  const plan = page.getByRole('dialog');
  await expect(plan).toBeVisible();
  await control.post('file', { path: 'features', merge: { activeSurvey: '12' } });
  // The survey must have reached the app while the dialog is open, or the dialog would stay for
  // the wrong reason. Two more seconds then give the survey the chance to interrupt.
  await expect
    .poll(() => page.evaluate(() => window.app.store.getState().app.activeSurvey), {
      timeout: 20_000,
    })
    .toBeTruthy();
  await rests(page, 2000);
  await expect(plan).toBeVisible();
  // Closing the dialog is enough: the survey that was held back opens without another change from
  // the service.
  await button(page, 'Stäng').click();
  await isAt(page, '/survey/12');
});

test('another season is announced with the opening clip', async ({ start, control }) => {
  await control.post('state', { c: { p: [3] } });
  const page = await start();
  await atFeed(page);
  await goTo(page, '/prediction/3');
  await button(page, 'Plats 1').click();
  const lastSongs = page.getByRole('dialog', { name: 'Välj artist' });
  await expect(lastSongs).toBeVisible();
  await control.post('state', { c: { s: 4, c: 1 } });
  await expect(page.getByText('Uppdaterar med nya artister…')).toBeVisible();
  // The open list holds the artists of the season that is ending, so it has to go before the clip.
  // The long wait below covers the clip until the feed returns.
  await expect(lastSongs).toBeHidden();
  await expect.poll(() => pathOf(page), { timeout: 30_000 }).toBe('/feed/init');
});

test('the clip for another season is silent under the live TV', async ({ start, control }) => {
  const page = await start();
  await atFeed(page);
  // Opened before the season changes, so the clip starts underneath it. The page still moves to
  // the clip, but without sound, and the live TV stays open.
  await dispatch(page, { type: 'openChatOverlay', data: true });
  await control.post('state', { c: { s: 4, c: 1 } });
  await isAt(page, '/seasonschange');
  const clip = page.locator('video[src*="intro"]');
  await expect(clip).toHaveJSProperty('muted', true);
  await expect(page.getByRole('dialog', { name: 'Live-tv' })).toBeVisible();
});

test('whoever has accepted older terms is asked, whatever else comes', async ({
  start,
  control,
}) => {
  await control.post('file', { path: 'terms', merge: {} });
  const page = await start();
  const question = page.getByText(/^Vi har uppdaterat våra användarvillkor\./);
  await expect(question).toBeVisible();
  const sheet = await page.getByRole('dialog').locator('> div').boundingBox();
  // The sheet takes nine tenths of a screen 932 high, that is 838.8, give or take half a pixel.
  expect(sheet?.height).toBeCloseTo(0.9 * 932, 0);
  // Another prompt must not take the place of the question about the terms.
  await dispatch(page, {
    type: 'showPrompt',
    data: { mess: 'Bara en fråga', children: false, type: 'normal', layout: 1 },
  });
  await expect(page.getByText('Bara en fråga')).toHaveCount(0);
  // A lost connection does hide the question, but doesn't settle it: it has to be back with the
  // network, or the button below can't be clicked.
  await dispatch(page, { type: 'connectionState', data: false });
  await expect(question).toHaveCount(0);
  await dispatch(page, { type: 'connectionState', data: true });
  await button(page, 'Jag godkänner användarvillkoren').click();
  await expect(question).toHaveCount(0);
  // Accepting must reach the service and not just close the sheet.
  await expect.poll(() => control.count(/POST .*terms/i)).toBeGreaterThan(0);
});
