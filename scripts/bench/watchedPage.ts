import type { Browser, CDPSession, Locator, Page, Request } from '@playwright/test';

import { Control } from '../../e2e/support/control';
import { isKept } from '../../e2e/support/isKept';
import { goTo, isReady } from '../../e2e/support/way';
import { BLANK_TEXT } from './blankApp';
import { watchFromInside } from './inPage';

export const WELCOME = 'Logga in';

const SIGN_OF_LIFE = { field: 'onDeleteGlobalPost', payload: { id: 'no-post' } };

/** What happens while something is counted. */
type Work = () => Promise<unknown>;

/** Only lets time go by. */
export const seconds =
  (count: number): Work =>
  () =>
    new Promise((resolve) => setTimeout(resolve, count * 1000));

export interface Place {
  browser: Browser;
  /** The address of the backend, which also serves the app. */
  address: string;
  blankAddress(): Promise<string>;
}

/** A page of the size of a phone, with all that can be measured on it. */
export class WatchedPage {
  /** Sends orders to the local backend. */
  readonly control: Control;
  sockets = 0;
  private readonly unanswered = new Set<Request>();
  private skipped = 0;

  private constructor(
    readonly page: Page,
    private readonly tools: CDPSession,
    private readonly place: Place,
  ) {
    this.control = new Control(place.address);
    page.on('domcontentloaded', () => {
      this.sockets = 0;
      this.unanswered.clear();
    });
    // Don't wait for films, because they go on loading while they play.
    page.on('request', (one) => one.resourceType() !== 'media' && this.unanswered.add(one));
    page.on('requestfinished', (one) => this.unanswered.delete(one));
    page.on('requestfailed', (one) => this.unanswered.delete(one));
    page.on('websocket', (socket) => {
      this.sockets += 1;
      socket.on('close', () => (this.sockets -= 1));
    });
  }

  static async open(place: Place, atQuarter = false): Promise<WatchedPage> {
    const page = await place.browser.newPage({ viewport: { width: 430, height: 932 } });
    // The functions that run in the page call a helper of the compiler, which the page lacks.
    await page.addInitScript({ content: 'window.__name = (named) => named;' });
    await page.addInitScript(watchFromInside, [WELCOME, BLANK_TEXT]);
    const tools = await page.context().newCDPSession(page);
    await tools.send('Performance.enable', { timeDomain: 'threadTicks' });
    if (atQuarter) await tools.send('Emulation.setCPUThrottlingRate', { rate: 4 });
    return new WatchedPage(page, tools, place);
  }

  close = () => this.page.close();

  // Getting somewhere

  /** Opens an address of the app, such as `/?gallery`, without waiting for it to load. */
  async goto(path: string): Promise<void> {
    await this.page.goto(this.place.address + path, { waitUntil: 'commit' });
  }

  private async timeToFirstScreen(address: string): Promise<number> {
    await this.page.goto(`${address}/?waits=0&timed`, { waitUntil: 'commit' });
    return this.page.evaluate(() => window.bench.firstScreen!);
  }

  /** Opens the sign-in screen. Returns the milliseconds until it can be used. */
  welcome = () => this.timeToFirstScreen(this.place.address);

  /** Opens the blank app. Returns the milliseconds until it can be used. */
  blank = async () => this.timeToFirstScreen(await this.place.blankAddress());

  /** Opens a screen of the app for a viewer who has signed in before, and stops the show. */
  async signedIn(path: string, userId = 'lo'): Promise<void> {
    const open = async () => {
      await this.goto('/?waits=0');
      await isReady(this.page);
    };
    await this.control.holdShow();
    const user = await this.control.post('user', { userId });
    await open();
    await this.dispatch({ type: 'userLoggedIn', data: user });
    await isKept(this.page);
    await open();
    await this.atRest();
    await this.navigate(path);
  }

  /** `window.app` is there only after the first screen. */
  untilAppIsThere = () => this.page.waitForFunction(() => !!window.app);

  async dispatch(action: object): Promise<void> {
    await this.untilAppIsThere();
    await this.page.evaluate((sent) => void window.app.store.dispatch(sent), action);
  }

  async navigate(path: string): Promise<void> {
    await goTo(this.page, path);
    await this.atRest();
  }

  async press(name: string | RegExp): Promise<void> {
    await this.page.getByRole('button', { name }).first().click();
    await this.atRest();
  }

  /** Scrolls down evenly, as fast as a flick. */
  async scroll(list: Locator, distance: number): Promise<void> {
    const { x, y, width, height } = (await list.boundingBox())!;
    await this.tools.send('Input.synthesizeScrollGesture', {
      x: x + width / 2,
      y: y + height / 2,
      yDistance: -distance,
      speed: 2000,
      gestureSourceType: 'mouse',
    });
  }

  /**
   * Waits for a second without a commit. After some tries it gives up, and the page is measured as
   * it is.
   */
  async atRest(): Promise<void> {
    for (let tries = 0; tries < 8; tries++) if (!(await this.commits(seconds(1)))) return;
  }

  /** Faster than `atRest`: waits until the page has drawn and every answer has come. */
  async untilAnswered(): Promise<void> {
    do
      await this.page.evaluate(
        () => new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn, 30))),
      );
    while (this.unanswered.size);
  }

  /** Moves `page.clock` on second by second, and waits for every answer. */
  async skip(count: number): Promise<void> {
    for (let second = 1; second <= count; second++) {
      await this.page.clock.fastForward(1000);
      if (this.unanswered.size) await this.untilAnswered();
      // Only the page's clock moves on, so the backend sends too few signs of life over the socket.
      if (++this.skipped % 60 === 0) await this.control.post('event', SIGN_OF_LIFE);
    }
  }

  // Counting

  /**
   * How often React changes the page. With `within`, only the commits that draw something in there.
   */
  async commits(work: Work, within?: Locator): Promise<number> {
    if (within) return (await this.redraws(work, within)).commitsWithin;
    const count = () => this.page.evaluate(() => window.bench.commits);
    const before = await count();
    await work();
    return (await count()) - before;
  }

  /**
   * For what `among` finds afterwards, such as rows or cards: how many were `redrawn` or mounted,
   * at least in part, how many commits drew something inside them, and how many drew something
   * outside.
   */
  async redraws(work: Work, among: Locator) {
    await this.page.evaluate(() => void (window.bench.drawn = []));
    await work();
    return among.evaluateAll((things) => {
      if (!things.length) throw new Error('What should be watched is not on the page.');
      const commits = window.bench.drawn!;
      delete window.bench.drawn;
      const isWithin = (element: Element) => things.some((thing) => thing.contains(element));
      const drawn = commits.flat();
      return {
        redrawn: things.filter((thing) => drawn.some((one) => thing.contains(one))).length,
        commitsWithin: commits.filter((elements) => elements.some(isWithin)).length,
        commitsOutside: commits.filter((elements) => !elements.every(isWithin)).length,
      };
    });
  }

  /**
   * The largest number of elements that fit a CSS selector at the same time, including hidden ones.
   */
  async mostMounted(selector: string, work: Work): Promise<number> {
    const watch = await this.page.evaluateHandle((wanted) => {
      const count = () => document.querySelectorAll(wanted).length;
      const seen = { most: count(), observer: new MutationObserver(look) };
      function look() {
        seen.most = Math.max(seen.most, count());
      }
      seen.observer.observe(document, { childList: true, subtree: true });
      return seen;
    }, selector);
    await work();
    const most = await watch.evaluate((seen) => (seen.observer.disconnect(), seen.most));
    if (!most) throw new Error(`Nothing on the page is ${selector}.`);
    return most;
  }

  async storeChanges(work: Work): Promise<number> {
    const watch = await this.page.evaluateHandle(() => {
      const { store } = window.app;
      const seen = { state: store.getState(), changes: 0 };
      const stop = store.subscribe(() => {
        if (store.getState() !== seen.state) seen.changes += 1;
        seen.state = store.getState();
      });
      return () => (stop(), seen.changes);
    });
    await work();
    return watch.evaluate((end) => end());
  }

  /**
   * Every request, also for pictures and scripts, by method, path and GraphQL operation: "GET
   * /images/31_card-1-330.jpg", "POST /graphql GetUserFeed".
   */
  async asked(work: Work): Promise<string[]> {
    const lines: string[] = [];
    const note = (request: Request) => {
      const { pathname, protocol } = new URL(request.url());
      const operation = /\b(?:query|mutation) (\w+)/.exec(request.postData() ?? '')?.[1] ?? '';
      if (protocol === 'http:') lines.push(`${request.method()} ${pathname} ${operation}`.trim());
    };
    this.page.on('request', note);
    await work();
    this.page.off('request', note);
    return lines;
  }

  async requests(like: RegExp, work: Work): Promise<number> {
    return (await this.asked(work)).filter((line) => like.test(line)).length;
  }

  /** How many frames came `late` for a screen of 60 Hz, and the `percent` of all frames. */
  async frames(work: Work): Promise<{ late: number; percent: number }> {
    const watch = await this.page.evaluateHandle(() => {
      let [all, late, last] = [0, 0, Infinity];
      let next = requestAnimationFrame(function frame(now) {
        all += 1;
        if (now - last > 25) late += 1;
        last = now;
        next = requestAnimationFrame(frame);
      });
      return () => (cancelAnimationFrame(next), { late, percent: (100 * late) / all });
    });
    await work();
    return watch.evaluate((end) => end());
  }

  /**
   * The code of all scripts that the page has loaded. With `until`, only of those that it had asked
   * for by then, in milliseconds since the page was opened.
   */
  async scripts(until = Infinity): Promise<string[]> {
    // The browser lists a file only when it is complete.
    if (until < Infinity) await this.page.waitForLoadState('networkidle');
    const asked = await this.page.evaluate(() =>
      performance.getEntriesByType('resource').map(({ name, startTime }) => ({ name, startTime })),
    );
    const files = asked.filter(
      ({ name, startTime }) => startTime <= until && new URL(name).pathname.endsWith('.js'),
    );
    const addresses = new Set(files.map(({ name }) => name));
    return Promise.all([...addresses].map(async (address) => (await fetch(address)).text()));
  }

  private async metric(name: string): Promise<number> {
    const { metrics } = await this.tools.send('Performance.getMetrics');
    return metrics.find((metric) => metric.name === name)?.value ?? NaN;
  }

  /** The megabytes that the page uses after its garbage was collected. */
  async memory(): Promise<number> {
    await this.tools.send('HeapProfiler.collectGarbage');
    return (await this.metric('JSHeapUsedSize')) / 2 ** 20;
  }

  /**
   * Counts what the page has in memory, even if it was removed from the page. Call `memory` first,
   * which collects the garbage.
   */
  async nodesAndListeners(): Promise<{ nodes: number; listeners: number }> {
    return { nodes: await this.metric('Nodes'), listeners: await this.metric('JSEventListeners') };
  }

  /**
   * How many milliseconds the main thread works. The browser's own "script time" leaves out
   * promises.
   */
  async mainThreadTime(work: Work): Promise<number> {
    const before = await this.metric('TaskDuration');
    await work();
    return ((await this.metric('TaskDuration')) - before) * 1000;
  }
}
