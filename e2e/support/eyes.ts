import { expect, type Locator, type Page } from '@playwright/test';

import { rests } from './time';

type Name = string | RegExp;

/**
 * From now on, pages find a text only where it can be seen. For a few seconds, the element for
 * screen readers repeats each new heading.
 */
export function readAsPeopleDo(page: Page): void {
  const eyes: Pick<Page, 'getByText'> = Object.getPrototypeOf(page);
  const { getByText } = eyes;
  eyes.getByText = function (this: Page, ...words) {
    return getByText.apply(this, words).and(this.locator(':not(body > [aria-live] *)'));
  };
}

export const text = (page: Page, words: Name) => page.getByText(words, { exact: true });
export const heading = (page: Page, name: Name) => page.getByRole('heading', { name, exact: true });
export const field = (page: Page, name: Name) => page.getByRole('textbox', { name, exact: true });
export const group = (page: Page, name: Name) => page.getByRole('group', { name, exact: true });
export const picture = (page: Page, name: Name) => page.getByRole('img', { name, exact: true });
export const dialog = (page: Page, name?: Name) => page.getByRole('dialog', { name });
export const tab = (page: Page, name: Name) => page.getByRole('tab', { name });

/** The sheet that asks for a guardian. It becomes a dialog when it has something to show. */
export const asksGuardian = (page: Page) => dialog(page).getByText('Vi behöver ett godkännande!');

export const isOpen = (page: Page, name: Name) =>
  expect(tab(page, name)).toHaveAttribute('aria-selected', 'true');

/** All that the app has let a browser's screen reader say. */
export const said = (page: Page): Promise<string[]> =>
  page.evaluate(() => window.app.device.screenReader.said);

export const saidLast = async (page: Page) => (await said(page)).at(-1);

/**
 * The first line of each row, from top to bottom. The list reuses its rows, so their order in the
 * page says nothing.
 */
export const linesOf = (page: Page, list: string) =>
  page
    .getByTestId(list)
    .locator('[role=heading], [data-testid$=-row]')
    .evaluateAll((lines) =>
      lines
        .map((line) => ({ top: line.getBoundingClientRect().top, line: line as HTMLElement }))
        .filter(({ top }) => top > 0)
        .sort((one, other) => one.top - other.top)
        .map(({ line }) => line.innerText.split('\n')[0]),
    );

/** The upper edge of something, once it has stopped moving. */
export async function restingTop(target: Locator): Promise<number> {
  const top = async () => Math.round((await target.boundingBox())!.y);
  for (;;) {
    const before = await top();
    await rests(target.page(), 300);
    if (before === (await top())) return before;
  }
}
