import type { Page } from '@playwright/test';

import { expect } from '../support/app';
import { arrives } from '../support/arrives';
import { button } from '../support/hands';
import type { Person } from '../support/person';
import { goTo } from '../support/way';

export const groupRow = (page: Page, name: string) =>
  page.getByTestId('group-row').filter({ hasText: name });
export const memberRow = (page: Page, name: string) =>
  page.getByTestId('member-row').filter({ hasText: name });

/** Signs in with the show held, and opens a path once the groups are loaded. */
export async function comesTo(person: Person, path: string, userId = 'lo') {
  await person.control.holdShow();
  await arrives(person, userId);
  await expect.poll(() => person.state('group.groups')).not.toBeNull();
  await goTo(person.page, path);
}

export async function agrees(page: Page, question: string) {
  await expect(page.getByRole('alertdialog')).toContainText(question);
  await button(page, 'Ja').click();
}

/**
 * Lets the next call to a path fail or, with the name of a field, to GraphQL. There it must be the
 * service that refuses, because the app repeats a call that only a gateway has answered.
 */
export const failsOnce = ({ control }: Person, what: string, more: object = {}) =>
  control.post('fail', {
    ...(what.includes('/') ? { path: what } : { path: '/graphql', field: what }),
    ...('delayMs' in more
      ? {}
      : { status: 500, ...(!what.includes('/') && { body: { errors: [{}] } }) }),
    ...more,
  });
