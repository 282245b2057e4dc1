import type { Page } from '@playwright/test';

import { isKept } from './isKept';

/** Starts the app again, as if an earlier run had stored these rows. */
export async function restartWith(page: Page, rows: object): Promise<void> {
  await isKept(page);
  const loaded = page.waitForEvent('load');
  await page.evaluate(async (given) => {
    const { storage } = window.app.device;
    const written = storage.write(given);
    // Keep the running app from overwriting them.
    storage.write = async () => {};
    await written;
    setTimeout(() => location.reload());
  }, rows);
  await loaded;
}
