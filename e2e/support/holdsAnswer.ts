import type { Page } from '@playwright/test';

/**
 * Holds back the answer to the next call to an address. With a `field`, such as a root field on
 * `/graphql`, only a call whose body has that word counts. The service answers at once, but the app
 * gets the answer only when the test calls the returned function.
 */
export async function holdsAnswer(page: Page, address: string, field = ''): Promise<() => void> {
  let letThrough = () => {};
  const held = new Promise<void>((resolve) => (letThrough = resolve));
  let isHeld = false;
  await page.route(address, async (route) => {
    const asked = route.request().postData() ?? '';
    if (isHeld || !asked.includes(field)) return route.fallback();
    isHeld = true;
    const response = await route.fetch();
    await held;
    await route.fulfill({ response });
  });
  return letThrough;
}
