/*
 * Holds the steps and sample picks that the prediction tests share. Some steps work on the page,
 * where `pick` opens a place and `choose` takes the artist, and others change or read the server
 * through `control`.
 */
import type { Page } from '@playwright/test';

import { expect, type Control } from '../support/app';
import { button } from '../support/hands';
import type { Person } from '../support/person';
import { goTo } from '../support/way';

/**
 * The order is that of the places. 303 stands before 302, so sorting the picks changes them.
 */
export const PICKS = [301, 303, 302, 304, 305, 306, 307];
export const THANKS = 'Tackar! Din tippning är registrerad.';

export const ARTISTS: Record<number, string> = {
  301: 'Liv Stjärnholm',
  302: 'Jonatan Ekoberg',
  303: 'Den Hemliga Hatten',
  304: 'Vera Vindstilla',
  305: 'Kusinerna Kvist',
  306: 'Amir Gryningsson',
  307: 'Rut Raketgren',
};

/**
 * `[301, 303]` becomes `{ 1: 301, 2: 303 }`.
 */
export const bySlot = (picks: number[]) =>
  Object.fromEntries(picks.map((pick, at) => [at + 1, pick]));

/**
 * Only the beginning must match, as an artist may follow the number. `Plats 1` would also fit a
 * tenth place.
 */
export const slot = (page: Page, place: number) => button(page, new RegExp(`^Plats ${place}`));
export const chooser = (page: Page) => page.getByRole('dialog', { name: 'Välj artist' });

/**
 * The show stands still, competitions 3 and 4 can be predicted, and every trophy is won, so that no
 * banner comes.
 */
export async function arrive(person: Person, path: string, userId = 'lo', changes = {}) {
  await person.control.post('state', { c: { p: [3, 4], pr: 2 } });
  // `changes` comes last and can therefore replace the trophies.
  await person.control.post('user', { userId, trophies: 'all', ...changes });
  await person.signsInAs(userId);
  await person.does('STATIC_getState');
  await goTo(person.page, path);
}

export async function choose(page: Page, artist: string) {
  await chooser(page).getByRole('button', { name: artist }).click();
  // Waiting here keeps the next pick from meeting the old dialog.
  await expect(chooser(page)).toBeHidden();
}

export async function pick(page: Page, place: number, song: number) {
  await slot(page, place).click();
  await choose(page, ARTISTS[song]!);
}

export async function publishPlaces(control: Control) {
  const { results } = await control.published('5/results');
  // Places follow the ids: 301 comes first, 302 second. `toSorted` copies, so `PICKS` keeps its
  // order.
  const placed = PICKS.toSorted().map((eid, at) => ({ eid, cid: 3, dn: 0, fp: at + 1, nr: 2 }));
  await control.post('file', { path: '5/results', merge: { results: [...results, ...placed] } });
}

export async function republish(control: Control, cid: number, change: (row: any) => void) {
  const { competitions } = await control.published('5/lineup');
  // `change` must alter the row itself, as its return value is ignored. `cid` 3 is found at index
  // 2.
  change(competitions[cid - 1]);
  await control.post('file', { path: '5/lineup', merge: { competitions } });
}

/** The calls "set" and "delete", in the order in which they arrived. */
export const changesSent = async (control: Control) =>
  (await control.log(0, /POST \/prediction\//)).map(({ path }) => path.split('/').at(-1));
