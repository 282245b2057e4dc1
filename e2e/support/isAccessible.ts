import AxeBuilder from '@axe-core/playwright';
import { expect, type Page } from '@playwright/test';

/**
 * Fails on what is serious or critical on the screen as it stands, and names the elements. The
 * colours are the brand's, so their contrast isn't judged. The page's clock must be running.
 */
export async function isAccessible(page: Page): Promise<void> {
  const { violations } = await new AxeBuilder({ page })
    .options({
      resultTypes: ['violations'],
      rules: {
        'color-contrast': { enabled: false },
        // A label must not hide the words or the count that stand in its control.
        'label-content-name-mismatch': { enabled: true },
      },
    })
    // The app has no frames, and this way needs no second page.
    .setLegacyMode()
    .analyze();
  const faults = violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, help, nodes }) =>
      nodes.map(({ html }) => `${id} (${help}): ${html.replace(/ (class|style)="[^"]*"/g, '')}`),
    );
  expect.soft(faults).toEqual([]);
}
