import { expect, type Control } from '../support/app';
import type { Person } from '../support/person';

/** The trophies that the app has tried to win. */
export const unlocks = async (control: Control): Promise<number[]> =>
  (await control.log(0, /PUT .*achievements/)).map(({ body }) => body.code);

/** Waits until the service has accepted these trophies. */
export async function wins(person: Person, ...codes: number[]): Promise<void> {
  const taken = async () =>
    (await person.control.log(0, /PUT .*achievements/))
      .filter(({ status }) => status === 200)
      .map(({ body }) => body.code);
  await expect.poll(taken).toEqual(expect.arrayContaining(codes));
  // A banner would cover the top of the screen.
  await person.dispatch('clearAllNotices');
}

export const trophyPosts = async (control: Control) =>
  (await control.posts()).filter(({ type }) => type === 'TROPHY');

/** Signs in, and waits until trophies can be won. */
export async function arrivesToWin(person: Person, userId = 'lo'): Promise<void> {
  await person.signsInAs(userId);
  await expect.poll(() => person.state(`trophies.users.${userId}.achievements.length`)).toBe(5);
}
