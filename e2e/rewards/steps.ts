import type { Page } from '@playwright/test';

import { expect, type Control } from '../support/app';
import type { Person } from '../support/person';

export const go = (page: Page, path: string) =>
  page.evaluate((to) => window.app.navigate(to), path);
export const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
export const group = (page: Page, name: string) => page.getByRole('group', { name, exact: true });

/** The codes that the app has tried to unlock. */
export const unlocks = async (control: Control): Promise<number[]> =>
  (await control.log(0, /PUT .*achievements/)).map(({ body }) => body.code);

/** Waits until the service has taken these trophies. */
export async function wins(person: Person, ...codes: number[]): Promise<void> {
  const taken = async () =>
    (await person.control.log(0, /PUT .*achievements/))
      .filter(({ status }) => status === 200)
      .map(({ body }) => body.code);
  await expect.poll(taken).toEqual(expect.arrayContaining(codes));
  // A banner lies over the screen's top.
  await person.dispatch('clearAllNotices');
}

export const trophyPosts = async (control: Control) =>
  (await control.log(0, /graphql/))
    .map(({ body }) => body?.variables?.input)
    .filter((input) => input?.type === 'TROPHY');

/** Signs in, and waits until trophies can be won. */
export async function arrives(person: Person, userId = 'lo'): Promise<void> {
  await person.signsIn(`${userId}@kvintora.example`);
  await expect.poll(() => person.state(`trophies.users.${userId}.achievements.length`)).toBe(5);
}
