import type { Page } from '@playwright/test';

import { expect, type Control } from '../support/app';
import type { Person } from '../support/person';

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

export const bySlot = (picks: number[]) =>
  Object.fromEntries(picks.map((pick, at) => [at + 1, pick]));

export const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });
export const text = (page: Page, shown: string) => page.getByText(shown, { exact: true });
export const picture = (page: Page, name: string | RegExp) =>
  page.getByRole('img', { name, exact: true });
export const slot = (page: Page, place: number) => button(page, new RegExp(`^Plats ${place}`));
export const chooser = (page: Page) => page.getByRole('dialog', { name: 'Välj artist' });

export const go = (page: Page, path: string) =>
  page.evaluate((to) => window.app.navigate(to), path);
export const isAt = (page: Page, path: string) =>
  expect.poll(() => page.evaluate(() => window.app.path())).toBe(path);

/** Holds the show with 3 and 4 open, and signs a viewer in on a page. No trophy's banner comes. */
export async function arrive(person: Person, path: string, userId = 'lo', changes = {}) {
  await person.control.post('state', { c: { p: [3, 4], pr: 2 } });
  await person.control.post('user', { userId, trophies: 'all', ...changes });
  await person.signsIn(`${userId}@kvintora.example`);
  await person.does('STATIC_getState');
  await go(person.page, path);
}

export async function choose(page: Page, artist: string) {
  await chooser(page).getByRole('button', { name: artist }).click();
  await expect(chooser(page)).toBeHidden();
}

export async function pick(page: Page, place: number, song: number) {
  await slot(page, place).click();
  await choose(page, ARTISTS[song]!);
}

/** Changes the state, and has the app read it now instead of at its next poll. */
export async function direct(person: Person, c: object) {
  await person.control.post('state', { c });
  await person.does('STATIC_getState');
}

export async function publishPlaces(control: Control) {
  const { results } = await (await fetch(`${control.address}/static/5/results`)).json();
  const placed = PICKS.toSorted().map((eid, at) => ({ eid, cid: 3, dn: 0, fp: at + 1, nr: 2 }));
  await control.post('file', { path: '5/results', merge: { results: [...results, ...placed] } });
}

/** Publishes the line-up anew, with one competition changed. */
export async function republish(control: Control, cid: number, change: (row: any) => void) {
  const { competitions } = await (await fetch(`${control.address}/static/5/lineup`)).json();
  change(competitions[cid - 1]);
  await control.post('file', { path: '5/lineup', merge: { competitions } });
}

/** "set" and "delete", as they have arrived. */
export const changesSent = async (control: Control) =>
  (await control.log(0, /POST \/prediction\//)).map(({ path }) => path.split('/').at(-1));
