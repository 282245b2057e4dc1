import type { Page } from '@playwright/test';

import { arrives, goTo } from '../friends/steps';
import { expect } from '../support/app';
import { button } from '../support/hands';
import type { Person } from '../support/person';

export { goTo, isAt, isOpen, tab } from '../friends/steps';

export const text = (page: Page, words: string | RegExp) => page.getByText(words, { exact: true });
export const groupRow = (page: Page, name: string) =>
  page.getByTestId('group-row').filter({ hasText: name });
export const memberRow = (page: Page, name: string) =>
  page.getByTestId('member-row').filter({ hasText: name });
export const back = (page: Page) => button(page, 'Gå tillbaka');

/** Signs in while the show is held, and goes somewhere once the groups are known. */
export async function comesTo(person: Person, path: string, userId = 'lo') {
  await person.control.post('state', { c: {} });
  await arrives(person, userId);
  await expect.poll(() => person.state('group.groups')).not.toBeNull();
  await goTo(person.page, path);
}

export async function agrees(page: Page, question: string) {
  await expect(page.getByRole('alertdialog')).toContainText(question);
  await button(page, 'Ja').click();
}

export const loaderGoes = (person: Person) =>
  expect.poll(() => person.state('life.loader')).toBe(false);

export const failsOnce = ({ control }: Person, what: string, more: object = {}) =>
  control.post('fail', {
    ...(what.includes('/') ? { path: what } : { path: '/graphql', field: what }),
    ...('delayMs' in more ? {} : { status: 500 }),
    ...more,
  });

/** What a list says from the top down; recycled rows lie in any order in the page. */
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
