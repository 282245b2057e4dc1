import type { Page } from '@playwright/test';

/**
 * The service answers the next such call at once, but the app hears of it only when told. What shows
 * meanwhile stays for as long as a test needs to see it, which no delay can promise.
 */
export async function holdsAnswer(page: Page, address: string): Promise<() => void> {
  let letThrough = () => {};
  const held = new Promise<void>((resolve) => (letThrough = resolve));
  await page.route(
    address,
    async (route) => {
      const response = await route.fetch();
      await held;
      await route.fulfill({ response });
    },
    { times: 1 },
  );
  return letThrough;
}
