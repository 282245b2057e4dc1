import { expect, type Page } from '@playwright/test';

export const isReady = (page: Page, timeout?: number) =>
  page.waitForFunction(() => window.app?.store.getState().life.appReady, undefined, { timeout });

export const goTo = (page: Page, path: string) =>
  page.evaluate((to) => window.app.navigate(to), path);

export const pathOf = (page: Page) => page.evaluate(() => window.app.path());

/** Right after a start there is no `window.app` yet. */
export const isAt = (page: Page, path: string) =>
  expect.poll(() => page.evaluate(() => window.app?.path())).toBe(path);

/** Opens the link of a code in the arena. */
export const scans = (page: Page, code: string) =>
  page.evaluate((id) => window.app.openLink(`https://arena.kvintora.example/?id=${id}`), code);
