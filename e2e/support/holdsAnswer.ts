import type { Page } from '@playwright/test';

/**
 * Holds back the next answer from an address. The service answers at once, but the app gets the
 * answer only when the test calls the returned function. So a test can look at what shows meanwhile
 * for as long as it needs.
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
