import type { Page } from '@playwright/test';

import { arrives, goTo, isAt } from '../friends/steps';
import { expect } from '../support/app';
import { button } from '../support/hands';
import type { Person } from '../support/person';

export { goTo, isAt };

export const MENU = '/account/profile_select';

export const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });
export const back = (page: Page) => button(page, 'Gå tillbaka').last().click();

export async function atMenu(person: Person, userId = 'lo') {
  await arrives(person, userId);
  await isAt(person.page, '/feed/init');
  await goTo(person.page, MENU);
}

/** The bodies of the calls to one path so far. */
export const sentTo = async ({ control }: Person, path: string) =>
  (await control.log(0, new RegExp(`^POST ${path}$`))).map(({ body }) => body);

/** Waits until one member of those bodies has been just these values. */
export const hasSent = (person: Person, path: string, member: string, values: unknown[]) =>
  expect
    .poll(async () =>
      (await sentTo(person, path)).filter((body) => member in body).map((body) => body[member]),
    )
    .toEqual(values);
