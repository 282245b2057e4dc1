/*
 * Finds the rows, the search dialog and the listed lines of the friends pages for the tests that
 * share them.
 */
import type { Locator, Page } from '@playwright/test';

import { expect } from '../support/app';
import { linesOf } from '../support/eyes';
import { button, typeInto } from '../support/hands';

export const LIST = /GET \/palvo\/users\/me\/friends/;

/**
 * The text matches as a part of the row, whatever its case, so a short name can find several rows.
 */
export const row = (within: Page | Locator, name: string) =>
  within.getByTestId('friend-row').filter({ hasText: name });
export const search = (page: Page) => page.getByRole('dialog', { name: 'Hitta dina vänner!' });
export const banner = (page: Page) => page.getByText('Du har fått nya vänförfrågningar');

/** The rows of the tab "Vänner", from top to bottom. */
export const listed = (page: Page) => linesOf(page, 'friends');

/**
 * Polls until the list has loaded, and compares only the top: with five lines given, the sixth may
 * be anything.
 */
export async function startsWith(page: Page, lines: string[]) {
  await expect.poll(async () => (await listed(page)).slice(0, lines.length)).toEqual(lines);
}

export async function searchesFor(page: Page, text: string) {
  // An open dialog is used again, so searches can follow each other.
  if (!(await search(page).isVisible())) await button(page, 'Lägg till vänner').click();
  await typeInto(search(page).getByRole('textbox'), text);
  await page.keyboard.press('Enter');
}
