import type { Page } from '@playwright/test';

import { isKept } from './isKept';

/** Starts the app anew, as if an earlier run had left these rows in the storage. */
export async function restartWith(page: Page, rows: object): Promise<void> {
  await isKept(page);
  const loaded = page.waitForEvent('load');
  await page.evaluate(async (given) => {
    const { storage } = window.app.device;
    const written = storage.write(given);
    // The running app may not write over them.
    storage.write = async () => {};
    await written;
    setTimeout(() => location.reload());
  }, rows);
  await loaded;
}
