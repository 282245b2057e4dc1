/*
 * Moves by the app's own router instead of loading an address, and polls the path, because a
 * change of page takes a moment to arrive.
 */
import type { Page } from '@playwright/test';

import { expect } from '../support/app';
import { button } from '../support/hands';

export const goTo = (page: Page, path: string) =>
  page.evaluate((to) => window.app.navigate(to), path);
export const isAt = (page: Page, path: string) =>
  expect.poll(() => page.evaluate(() => window.app.path())).toBe(path);
export const back = (page: Page) => button(page, 'Gå tillbaka').last().click();
export const text = (page: Page, words: string) => page.getByText(words, { exact: true });
