import { expect, type Page } from '@playwright/test';

/**
 * Waits until the state is stored on the device. What isn't stored is lost when the page closes.
 */
export const isKept = (page: Page): Promise<void> =>
  expect
    .poll(() =>
      page.evaluate(async () => {
        const { store, device } = window.app;
        const rows: [string, Uint8Array][] = Object.entries(await device.storage.read('k19.'));
        const texts = await Promise.all(rows.map(([, sealed]) => device.vault.open(sealed)));
        const state = store.getState();
        const isSame = (text: string, row: number) =>
          text === JSON.stringify(state[rows[row][0].replace('k19.', '')]);
        return texts.length > 0 && texts.every(isSame);
      }),
    )
    .toBe(true);
