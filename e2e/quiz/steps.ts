/*
 * Finds the parts of the quiz pages and plays them by touch, for the quiz tests. inQuiz comes
 * first; chooses then opens a round whose category is the viewer's to pick, and plays answers the
 * questions, asking answersOf which button is right.
 */
import type { Locator, Page } from '@playwright/test';

import { expect, type Control } from '../support/app';
import { arrives } from '../support/arrives';
import { button, tap } from '../support/hands';
import type { Person } from '../support/person';
import { goTo } from '../support/way';

export const list = (page: Page, name: string) => page.getByRole('group', { name });
export const card = (page: Page) => page.getByTestId('question');
export const newGame = (page: Page, whom: 'vän' | 'främling') => button(page, `Utmana en ${whom}`);

/**
 * Turns the marks into letters: "Ottofon: Fel" gives F, a plain Rätt gives R, and Obesvarad gives
 * O. It reads at once without waiting, so callers poll when the marks may still change.
 */
export const marks = (within: Page | Locator) =>
  within
    .getByRole('img', { name: /^(.+: )?(Rätt|Fel|Obesvarad)$/ })
    .evaluateAll((all) =>
      all.map((one) => one.getAttribute('aria-label')!.split(': ').at(-1)![0]).join(''),
    );

/** Opens the overview of the games, without the intro and the dialog with the finished games. */
export async function inQuiz(person: Person) {
  await arrives(person);
  // Set before the page opens, or the intro would stand in front of the dialog to close.
  await person.dispatch('setSeenQuizIntro');
  await goTo(person.page, '/quiz');
  await button(person.page, 'Stäng').click();
}

/** The service's log says which answer is right. */
export async function answersOf(page: Page, control: Control) {
  await expect(page.getByTestId('time-bar')).toBeVisible();
  const asked = await card(page).getByRole('heading').innerText();
  const rounds: any[] = await control.log(0, /quiz\/cat\//);
  // The question is found by its text. A call that failed may have no questions, hence the empty
  // list.
  const { a, c } = rounds.flatMap(({ answer }) => answer?.q ?? []).find(({ q }) => q === asked);
  const named = (id: number) => card(page).getByRole('button', { name: a[id], exact: true });
  // Ids run from 1 to 4, so the next one is wrong: 1 gives 2, and 4 gives 1.
  return { right: named(c), wrong: named((c % 4) + 1) };
}

/** Answers by touch, "1" for right and "0" for wrong. */
export async function plays(page: Page, control: Control, wanted: string) {
  for (const mark of wanted) {
    const { right, wrong } = await answersOf(page, control);
    await tap(mark === '1' ? right : wrong);
    await tap(button(page, 'Fortsätt'));
  }
}

export async function chooses(page: Page) {
  // The start button is disabled until a category is pressed; the first button on the page is one.
  await expect(button(page, 'Starta Quiz')).toBeDisabled();
  await tap(page.getByRole('button').first());
  await tap(button(page, 'Starta Quiz'));
}

/** Waits until an event makes the app load its games. */
export async function listens({ control }: Person) {
  const since = await control.mark();
  // The event is sent again when no load follows within two seconds, since one sent before the app
  // listens has no effect.
  await expect(async () => {
    await control.post('event', { field: 'onGameUpdated', payload: { userId: 'lo' } });
    await expect.poll(() => control.log(since, /quiz\/games$/), { timeout: 2000 }).not.toEqual([]);
  }).toPass();
}
