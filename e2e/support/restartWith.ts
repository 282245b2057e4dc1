import type { Page } from '@playwright/test';

import { isKept } from './isKept';

/**
 * Starts the app again, as if an earlier run had stored these rows. A text is stored as it is, and
 * anything else encrypted.
 */
export async function restartWith(page: Page, rows: object): Promise<void> {
  await isKept(page);
  const loaded = page.waitForEvent('load');
  await page.evaluate(async (given) => {
    const { storage, vault } = window.app.device;
    const changes: Record<string, unknown> = {};
    for (const [key, value] of Object.entries(given)) {
      changes[key] = typeof value === 'string' ? value : await vault.seal(JSON.stringify(value));
    }
    const written = storage.write(changes);
    // Keep the running app from overwriting them.
    storage.write = async () => {};
    await written;
    setTimeout(() => location.reload());
  }, rows);
  await loaded;
}
