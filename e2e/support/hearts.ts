import type { Page } from '@playwright/test';

import { rests } from './time';

export const heart = (page: Page) => page.getByRole('button', { name: /^Hjärtrösta på/ });
export const hearts = (page: Page, count: number) =>
  page.getByRole('img', { name: `${count} av 5 hjärtan` });

/** Fills the ring, and waits until it accepts the next heart. */
export async function giveHearts(page: Page, count = 1) {
  for (let given = 0; given < count; given += 1) {
    // All at once. On a busy machine, the ring would empty between two clicks.
    await heart(page).evaluate((button: HTMLElement) => {
      for (let tick = 0; tick < 14; tick += 1) button.click();
    });
    await rests(page, 1100);
  }
}
