import AxeBuilder from '@axe-core/playwright';
import { expect, type Page } from '@playwright/test';

/** A label is read instead of what its control shows, so it must tell the count that stands there. */
const hiddenCounts = (page: Page) =>
  page.locator(':is([role=button], [role=link], [role=tab])[aria-label]').evaluateAll((controls) =>
    controls.flatMap((control) => {
      const label = control.getAttribute('aria-label') ?? '';
      const counts = (control as HTMLElement).innerText.match(/^\d+$/gm) ?? [];
      const hidden = counts.filter((count) => !label.includes(count));
      return hidden.map((count) => `The label "${label}" hides the count ${count}.`);
    }),
  );

/**
 * Fails on what is serious or critical on the screen as it stands, and names the elements. The
 * colours are the brand's, so their contrast isn't judged. The page's clock must be running.
 */
export async function isAccessible(page: Page): Promise<void> {
  const { violations } = await new AxeBuilder({ page })
    .options({
      resultTypes: ['violations'],
      rules: { 'color-contrast': { enabled: false } },
    })
    // The app has no frames, and this way needs no second page.
    .setLegacyMode()
    .analyze();
  const faults = violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, help, nodes }) =>
      nodes.map(({ html }) => `${id} (${help}): ${html.replace(/ (class|style)="[^"]*"/g, '')}`),
    );
  expect.soft([...faults, ...(await hiddenCounts(page))]).toEqual([]);
}
