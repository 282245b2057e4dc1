/*
 * Goes back and forward in the browser's history and checks where the app ends up. Tests sign
 * somebody in, visit pages with `goTo`, and compare the path after each step. Where the app's
 * first page has been left, the tab must show `about:blank`, the entry from before the app. Others
 * cover what back does within a page: closing a menu, leaving a part of the editor, returning to a
 * question or to the place that was scrolled to.
 */
import type { Page } from '@playwright/test';

import { TEN_PAGES } from '../../src/app/walk/places';
import { inQuiz } from '../quiz/steps';
import { expect, test } from '../support/app';
import { heading, picture, restingTop } from '../support/eyes';
import { button, buttonSaying } from '../support/hands';
import { LO } from '../support/person';
import { goTo, isAt } from '../support/way';

const START = '/feed/init';

/**
 * Waits only until the step is committed, because a step within the app loads no new document.
 */
const back = (page: Page) => page.goBack({ waitUntil: 'commit' });

test('back leads through ten pages, and forward again, and only the first page lets go', async ({
  person,
  page,
}) => {
  await person.signsIn(LO);
  await isAt(page, START);
  const way = [START, ...TEN_PAGES];
  for (const path of TEN_PAGES) {
    await goTo(page, path);
    await isAt(page, path);
  }
  // The last page is open already, so the steps begin at the ninth of the ten and end at the start
  // page.
  for (const path of way.slice(0, -1).reverse()) {
    await back(page);
    await isAt(page, path);
  }
  await page.goForward();
  await isAt(page, way[1]);
  await back(page);
  await isAt(page, way[0]);
  // This step leaves the app. An extra entry for the start page would keep the tab in the app
  // here.
  await back(page);
  await expect(page).toHaveURL('about:blank');
});

/** More pages than a browser keeps in its history. */
const EVENING = Array.from({ length: 60 }, (_, visit) => `/faq/${visit}`);

test('back leads through an evening of 60 pages, and then out of the app', async ({
  person,
  page,
}) => {
  await person.signsIn(LO);
  await isAt(page, START);
  for (const path of EVENING) await goTo(page, path);
  // Sixty steps, from `/faq/58` down to `/faq/0` and then the start page, each of which must
  // arrive in turn.
  for (const path of [START, ...EVENING.slice(0, -1)].reverse()) {
    await back(page);
    await isAt(page, path);
  }
  await page.goForward();
  await isAt(page, EVENING[0]);
  await back(page);
  await isAt(page, START);
  await back(page);
  await expect(page).toHaveURL('about:blank');
});

test('after an evening of 60 pages, back leads the next viewer out of the app', async ({
  person,
  page,
}) => {
  await person.signsIn(LO);
  for (const path of EVENING) await goTo(page, path);
  await person.signsOut();
  await person.signsInAs('vera');
  await isAt(page, START);
  // One step must be enough, though the first viewer has opened 60 pages in this tab.
  await back(page);
  await expect(page).toHaveURL('about:blank');
});

test('a button that leads to the open page leaves nothing to go back to', async ({
  person,
  page,
}) => {
  await person.signsIn(LO);
  await isAt(page, START);
  await button(page, 'BIDRAG').click();
  await isAt(page, '/gamestate');
  // The page is open already. If this click added an entry, the step back would end on
  // `/gamestate` again.
  await button(page, 'BIDRAG').click();
  await back(page);
  await isAt(page, START);
});

test('what is open closes first, also on the first page', async ({ person, page }) => {
  await person.signsIn(LO);
  await isAt(page, START);
  await button(page, 'MER').click();
  await expect(page.getByText('Mina inställningar')).toBeVisible();
  await back(page);
  await expect(page.getByText('Mina inställningar')).toBeHidden();
  await isAt(page, START);

  await goTo(page, '/account');
  await back(page);
  await isAt(page, START);
  await button(page, 'MER').click();
  // Forward isn't held up by the open menu: it moves to the next page and the menu goes with the
  // old one.
  await page.goForward();
  await isAt(page, '/account');
  await expect(page.getByText('Mina inställningar')).toBeHidden();
  await back(page);
  await isAt(page, START);

  await goTo(page, '/faq');
  await person.dispatch('showPrompt', {
    mess: 'En fråga',
    type: 'normal',
    children: [{ text: 'Ja' }],
  });
  await expect(page.getByRole('alertdialog')).toBeVisible();
  // Unlike the menu, this prompt outlasts the step back. The page stays, and "Ja" must still be
  // there to press, after which back works as before.
  await back(page);
  await isAt(page, '/faq');
  await button(page, 'Ja').click();
  await back(page);
  await isAt(page, START);
});

// A browser's own Back passes over entries that were made before the viewer had pressed anything.
// Playwright's doesn't, so only the number of entries can show that there is one more.
test('the first click adds an entry for the page, which takes no further step to leave', async ({
  person,
  page,
}) => {
  await person.signsIn(LO);
  await isAt(page, START);
  const entries = () => page.evaluate(() => history.length);
  // Counted before any click, so that both rounds can be compared with the same number.
  const before = await entries();
  const settings = page.getByText('Mina inställningar');
  for (let clicks = 1; clicks <= 2; clicks++) {
    await button(page, 'MER').click();
    await expect(settings).toBeVisible();
    // The second round must find the same number: the entry is used again, not added with every
    // click.
    expect(await entries()).toBe(before + 1);
    await back(page);
    await expect(settings).toBeHidden();
  }
  await back(page);
  await expect(page).toHaveURL('about:blank');
});

test('back leads from a part of the avatar to all parts, and then out of the editor', async ({
  person,
  page,
}) => {
  await person.signsIn(LO);
  await goTo(page, '/account');
  await goTo(page, '/account/avatar');
  await buttonSaying(page, 'Hår').click();
  await page.getByTestId('avatar-item-214').click();
  await back(page);
  await expect(heading(page, 'Välj kategori')).toBeVisible();
  // "Avbryt" shows that there is a choice to drop. Without one, the button says "Stäng", as at the
  // end of this test.
  await expect(buttonSaying(page, 'Avbryt')).toBeVisible();
  await back(page);
  await isAt(page, '/account');

  // Only the editor's own button drops the choice.
  await goTo(page, '/account/avatar');
  await buttonSaying(page, 'Hår').click();
  // The choice was made before leaving by back, so it must have outlived the editor's closing.
  await expect(page.getByTestId('avatar-item-214')).toHaveAccessibleName(/vald/);
  await buttonSaying(page, 'Avbryt').click();
  await isAt(page, '/account');
  await goTo(page, '/account/avatar');
  await expect(buttonSaying(page, 'Stäng')).toBeVisible();
});

// Each row gives a name, a path and a way to find something on that page whose height on the
// screen tells how far it is scrolled.
for (const [name, path, find] of [
  ['the quiz', '/quiz', (page: Page) => page.getByTestId('quiz-overview')],
  ['a profile', '/friend/vera', (page: Page) => page.getByTestId('groups-block')],
  ['the settings menu', '/account/profile_select', (page: Page) => button(page, 'FAQ')],
  [
    'the list of albums',
    '/rezeduzi',
    (page: Page) => page.getByRole('link', { name: 'arkivet 3' }),
  ],
] as const)
  test(`back leads to where ${name} was left, also if the answers come late`, async ({
    person,
    page,
    control,
  }) => {
    // With fewer albums, their list wouldn't scroll.
    await control.post('cards', { archive: true });
    await inQuiz(person);
    await goTo(page, path);
    const read = find(page);
    // Heights are taken at rest, as one read during a scroll couldn't be compared exactly later.
    const start = await restingTop(read);
    await read.hover();
    await page.mouse.wheel(0, 100);
    const top = await restingTop(read);
    // Make sure that the page did scroll. Otherwise the same height at the end would prove
    // nothing.
    expect(top).toBeLessThan(start);

    // The app keeps the statistics of only one person, so Vera's must load again.
    await goTo(page, '/friend/otto');
    await expect(page.getByTestId('profile-header')).toContainText('Ottofon');
    // Set the delay only now, so that it strikes the return and not the first visit.
    for (const late of ['/quiz/games', '/friends/profile/vera'])
      await control.post('fail', { path: late, delayMs: 2000 });
    await back(page);
    await expect(read).toBeInViewport();
    // The height must be exactly the same, although the answers come two seconds late and the page
    // may first be drawn without them.
    expect(await restingTop(read)).toBe(top);
  });

test('back leads through the questions of a survey, which keep their answers, and then out', async ({
  person,
  page,
}) => {
  await person.signsIn(LO);
  await isAt(page, START);
  await goTo(page, '/survey/12');
  await button(page, 'Väck mig!!').click();
  await page.getByRole('slider').press('ArrowRight');
  // Keep the slider's text before leaving the question, to compare it after two steps back.
  const answer = await page.getByRole('slider').getAttribute('aria-valuetext');
  await button(page, 'Nästa fråga').click();
  await button(page, 'Ja, vi var flera').click();
  await button(page, 'Nästa fråga').click();
  for (const place of ['Fråga 2 av 3', 'Fråga 1 av 3']) {
    await back(page);
    await expect(picture(page, place)).toBeVisible();
    await expect(button(page, 'Nästa fråga')).toBeEnabled();
  }
  await expect(page.getByRole('slider')).toHaveAttribute('aria-valuetext', answer!);
  // From the first question one step leads out of the survey, so the opening screen with "Väck
  // mig!!" has no entry of its own.
  await back(page);
  await isAt(page, START);
});

test('whoever goes back from a question leaves it without an answer', async ({
  person,
  page,
  control,
}) => {
  await person.signsIn(LO);
  // Gives the step back a page of the quiz to land on.
  await goTo(page, '/quiz/result/q1');
  await goTo(page, '/quiz/game/q1');
  await expect(page.getByTestId('question')).toBeVisible();
  await back(page);
  await isAt(page, '/quiz/result/q1');
  // Exactly one answer must be sent, with null as the choice. It is polled because the request may
  // reach the log after the page has changed.
  await expect
    .poll(async () => (await control.log(0, /POST .*\/ans\//)).map(({ body }) => body.a))
    .toEqual([null]);
});

test('the next viewer never gets back to the pages of the last one', async ({ person, page }) => {
  await person.signsIn(LO);
  await goTo(page, '/account/profile');
  await person.signsOut();
  await person.signsInAs('vera');
  await isAt(page, START);
  // Forward must not reach the first viewer's profile, and the step after it must leave the app at
  // once.
  await page.goForward();
  await isAt(page, START);
  await back(page);
  await expect(page).toHaveURL('about:blank');
});

test('in a tab that began with the app, back closes what is open also after it led nowhere', async ({
  person,
  page,
}) => {
  await person.signsIn(LO);
  // Start waiting for the new tab before it opens, or its event could be missed. `void` keeps the
  // window object from being returned to the test, which couldn't receive it.
  const [tab] = await Promise.all([
    page.waitForEvent('popup'),
    page.evaluate(() => void window.open('/?waits=0')),
  ]);
  await expect(button(tab, 'MER')).toBeVisible();
  const goesBack = () => tab.evaluate(() => history.back());
  await goesBack();
  // Wait until the app stands at place 0 again. Opening the menu before that would mix the two
  // steps back.
  await expect.poll(() => tab.evaluate(() => history.state.place)).toBe(0);
  await button(tab, 'MER').click();
  await expect(tab.getByText('Mina inställningar')).toBeVisible();
  await goesBack();
  await expect(tab.getByText('Mina inställningar')).toBeHidden();
});
