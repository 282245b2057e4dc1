import type { Locator, Page } from '@playwright/test';

import { expect } from '../support/app';
import { button, typeInto } from '../support/hands';
import type { Person } from '../support/person';

export const LIST = /GET \/palvo\/users\/me\/friends/;

export const tab = (page: Page, name: string) => page.getByRole('tab', { name });
export const row = (within: Page | Locator, name: string) =>
  within.getByTestId('friend-row').filter({ hasText: name });
export const search = (page: Page) => page.getByRole('dialog', { name: 'Hitta dina vänner!' });
export const banner = (page: Page) => page.getByText('Du har fått nya vänförfrågningar');

export const goTo = (page: Page, path: string) =>
  page.evaluate((to) => window.app.navigate(to), path);
export const isAt = (page: Page, path: string) =>
  expect.poll(() => page.evaluate(() => window.app.path())).toBe(path);
export const isOpen = (page: Page, name: string) =>
  expect(tab(page, name)).toHaveAttribute('aria-selected', 'true');

/** What the tab of friends says, from the top down; recycled rows lie in any order in the page. */
export const listed = (page: Page) =>
  page
    .getByTestId('friends')
    .locator('[role=heading], [data-testid=friend-row], [data-testid=artist-row]')
    .evaluateAll((lines) =>
      lines
        .map((line) => ({
          top: line.getBoundingClientRect().top,
          text: (line as HTMLElement).innerText,
        }))
        .filter(({ top }) => top > 0)
        .sort((one, other) => one.top - other.top)
        .map(({ text }) => text.split('\n')[0]),
    );

export async function startsWith(page: Page, lines: string[]) {
  await expect.poll(async () => (await listed(page)).slice(0, lines.length)).toEqual(lines);
}

/** Signs in, with every trophy won so that no banner of theirs comes, and waits for the list. */
export async function arrives(person: Person, userId = 'lo') {
  await person.control.post('user', { userId, trophies: 'all' });
  const details = person.page.waitForResponse('**/friends/get');
  await person.signsIn(`${userId}@kvintora.example`);
  await details;
}

/** Leaves the app and comes back to it, which asks for the list anew. */
export async function returns({ page }: Person) {
  const show = (state: string) =>
    page.evaluate((to) => window.app.device.foreground.set(to), state);
  await show('background');
  await page.waitForFunction(() => !window.app.store.getState().life.runLife);
  const asked = page.waitForRequest('**/users/me/friends');
  await show('active');
  await asked;
}

export async function searchesFor(page: Page, text: string) {
  if (!(await search(page).isVisible())) await button(page, 'Lägg till vänner').click();
  await typeInto(search(page).getByRole('textbox'), text);
  await page.keyboard.press('Enter');
}
