import { expect, type Page } from '@playwright/test';

import { isKept } from './isKept';
import { isReady } from './way';

/**
 * Lets a while pass, to see that nothing comes or where nothing shows that could be waited for. It
 * is counted in the page and in small steps, so it is as late as the app's own timers are.
 */
export const rests = (page: Page, milliseconds: number) =>
  page.evaluate(async (whole) => {
    for (let left = whole; left > 0; left -= 100) {
      await new Promise((done) => setTimeout(done, Math.min(left, 100)));
    }
  }, milliseconds);

/** Starts the app again under a clock that the test can move: older timers would keep the real time. */
export async function takesClock(page: Page): Promise<void> {
  await page.clock.install();
  await isKept(page);
  await page.reload();
  await isReady(page);
}

/** Moves such a clock on, a tick of the main loop at a time, and lets what that has sent arrive. */
export async function passes(page: Page, seconds: number): Promise<void> {
  for (let second = 0; second < seconds; second++) await page.clock.fastForward(1000);
  await rests(page, 500);
}

/** Stops such a clock. What the app does from now on it does at once, however slow the machine is. */
export async function freezes(page: Page): Promise<void> {
  // The moment must still lie ahead when the page hears of it.
  await expect(async () => {
    await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 200);
  }).toPass({ intervals: [0] });
}
