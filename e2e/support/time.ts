import { expect, type Page } from '@playwright/test';

import { isKept } from './isKept';
import { isReady } from './way';

/**
 * Lets time go by, to see that nothing happens, or where nothing shows that a test could wait for.
 * It uses small timers in the page, so on a busy machine it is as late as the app's own timers.
 */
export const rests = (page: Page, milliseconds: number) =>
  page.evaluate(async (whole) => {
    for (let left = whole; left > 0; left -= 100) {
      await new Promise((done) => setTimeout(done, Math.min(left, 100)));
    }
  }, milliseconds);

/**
 * Starts the app again with a clock that the test can move. Timers from before would keep the real
 * time.
 */
export async function takesClock(page: Page): Promise<void> {
  await page.clock.install();
  await isKept(page);
  await page.reload();
  await isReady(page);
}

/** Moves the clock on, one tick of the main loop at a time, and waits for what it has sent. */
export async function passes(page: Page, seconds: number): Promise<void> {
  for (let second = 0; second < seconds; second++) await page.clock.fastForward(1000);
  await rests(page, 500);
}

/** Stops the clock. What the app does now, it does at once, however slow the machine is. */
export async function freezes(page: Page): Promise<void> {
  // `pauseAt` needs a moment that is still in the future when the page gets the call.
  await expect(async () => {
    await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 200);
  }).toPass({ intervals: [0] });
}
