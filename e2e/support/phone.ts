import type { Page } from '@playwright/test';

import type { Person } from './person';

/** Plays what a phone does by itself, with the test handles of `src/device`. */

export const show = (page: Page, state: 'active' | 'inactive' | 'background') =>
  page.evaluate((to) => window.app.device.foreground.set(to), state);

export const turn = (page: Page, side: 'landscape' | 'portrait') =>
  page.evaluate((to) => window.app.device.orientation.set(to), side);

export const keyboard = (page: Page, height: number) =>
  page.evaluate((to) => window.app.device.keyboard.set(to), height);

export const openedLinks = (page: Page): Promise<string[]> =>
  page.evaluate(() => window.app.device.links.opened);

export const trackedEvents = (page: Page): Promise<any[]> =>
  page.evaluate(() => window.app.device.trackingClient.events);

/** Leaves the app and comes back. The app then fetches the friends again. */
export async function returns({ page }: Person): Promise<void> {
  await show(page, 'background');
  // In `e2e/evening`, the page may reload meanwhile, and has no `window.app` for a moment.
  await page.waitForFunction(() => window.app?.store.getState().life.runLife === false);
  await Promise.all([page.waitForRequest('**/users/me/friends'), show(page, 'active')]);
}
