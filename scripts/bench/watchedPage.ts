import { gzipSync } from 'node:zlib';

import type { Browser, Page } from '@playwright/test';

declare global {
  interface Window {
    /** How often React has changed the page. */
    commits: number;
  }
}

/**
 * React tells its developer tools of every commit, in a released build too. A text, since the page
 * lacks what the compiler of this script adds to functions.
 */
const COUNT_COMMITS = `
  window.commits = 0;
  window.__REACT_DEVTOOLS_GLOBAL_HOOK__ = {
    supportsFiber: true,
    inject: () => 1,
    onCommitFiberRoot: () => { window.commits += 1; },
    onPostCommitFiberRoot() {},
    onCommitFiberUnmount() {},
  };`;

/** A phone's page under observation. */
export class WatchedPage {
  script = 0;
  sockets = 0;

  private constructor(readonly page: Page) {}

  static async open(browser: Browser, { slow = 1 } = {}): Promise<WatchedPage> {
    const context = await browser.newContext({ viewport: { width: 430, height: 932 } });
    const page = await context.newPage();
    await page.addInitScript({ content: COUNT_COMMITS });
    const watched = new WatchedPage(page);
    page.on('response', async (response) => {
      if (!response.url().endsWith('.js')) return;
      const body = await response.body().catch(() => Buffer.alloc(0));
      watched.script += gzipSync(body).length;
    });
    page.on('framenavigated', () => (watched.sockets = 0));
    page.on('websocket', (socket) => {
      watched.sockets += 1;
      socket.on('close', () => (watched.sockets -= 1));
    });
    if (slow > 1)
      await (await watched.tools()).send('Emulation.setCPUThrottlingRate', { rate: slow });
    return watched;
  }

  private tools = () => this.page.context().newCDPSession(this.page);

  private async metric(name: string): Promise<number> {
    const tools = await this.tools();
    await tools.send('Performance.enable');
    const { metrics } = await tools.send('Performance.getMetrics');
    await tools.detach();
    return metrics.find((metric) => metric.name === name)?.value ?? NaN;
  }

  /** Megabytes that the page still holds once it has tidied up. */
  async memory(): Promise<number> {
    const tools = await this.tools();
    await tools.send('HeapProfiler.collectGarbage');
    await tools.detach();
    return (await this.metric('JSHeapUsedSize')) / 2 ** 20;
  }

  /** Milliseconds that scripts take from the main thread while something is done. */
  async scriptTime(work: () => Promise<unknown>): Promise<number> {
    const before = await this.metric('ScriptDuration');
    await work();
    return ((await this.metric('ScriptDuration')) - before) * 1000;
  }

  async commits(work: () => Promise<unknown>): Promise<number> {
    const count = () => this.page.evaluate(() => window.commits);
    const before = await count();
    await work();
    return (await count()) - before;
  }

  /** Frames of ten seconds that came later than a screen of 60 Hz would show them. */
  lateFrames(): Promise<number> {
    return this.page.evaluate(
      `new Promise((resolve) => {
        const begun = performance.now();
        let last = begun;
        let late = 0;
        requestAnimationFrame(function frame(now) {
          if (now - last > 25) late += 1;
          last = now;
          if (now - begun < 10_000) requestAnimationFrame(frame);
          else resolve(late);
        });
      })`,
    );
  }

  /** Milliseconds from the request for the page to a text on it. */
  async timeTo(address: string, text: string): Promise<number> {
    await this.page.goto(address, { waitUntil: 'commit' });
    await this.page.getByText(text).first().waitFor();
    return this.page.evaluate(() => performance.now());
  }

  close = () => this.page.context().close();
}
