import { expect } from '../support/app';
import { arrives } from '../support/arrives';
import type { Person } from '../support/person';
import { goTo, isAt } from '../support/way';

export const MENU = '/account/profile_select';

export async function atMenu(person: Person, userId = 'lo') {
  await arrives(person, userId);
  await isAt(person.page, '/feed/init');
  await goTo(person.page, MENU);
}

/** The bodies of all calls to a path so far. */
export const sentTo = async ({ control }: Person, path: string) =>
  (await control.log(0, new RegExp(`^POST ${path}$`))).map(({ body }) => body);

/** Waits until the calls to a path have sent exactly these values of a member, in this order. */
export const hasSent = (person: Person, path: string, member: string, values: unknown[]) =>
  expect
    .poll(async () =>
      (await sentTo(person, path)).filter((body) => member in body).map((body) => body[member]),
    )
    .toEqual(values);
