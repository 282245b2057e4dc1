import AxeBuilder from '@axe-core/playwright';
import { expect, type Page } from '@playwright/test';

/** A screen reader reads the label instead of the content, so the label must contain the count. */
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
 * Contrast isn't checked, because the colours are the brand's. If the test has stopped the page's
 * clock, let it run again first: the check needs timers.
 */
export async function isAccessible(page: Page): Promise<void> {
  const { violations } = await new AxeBuilder({ page })
    .options({
      resultTypes: ['violations'],
      rules: { 'color-contrast': { enabled: false } },
    })
    // Without this it would open a second page, only to check frames. The app has none.
    .setLegacyMode()
    .analyze();
  const faults = violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, help, nodes }) =>
      nodes.map(({ html }) => `${id} (${help}): ${html.replace(/ (class|style)="[^"]*"/g, '')}`),
    );
  expect.soft([...faults, ...(await hiddenCounts(page))]).toEqual([]);
}
