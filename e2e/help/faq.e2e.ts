/*
 * Opens the FAQ, its answers and the terms, and checks what a reader sees and which addresses the
 * phone is asked to open. asks() is the way into an answer: it clicks a question and waits until a
 * single answer is left. The last test replaces the texts in the language file while the app is in
 * use, to see how odd markup, a missing section and a lost network are borne.
 */
import type { Page } from '@playwright/test';

import { expect, test } from '../feed/reader';
import { text } from '../support/eyes';
import { button, goBack, tabTo, tap } from '../support/hands';
import { isAccessible } from '../support/isAccessible';
import { openedLinks, trackedEvents } from '../support/phone';
import { goTo, isAt } from '../support/way';

const questions = (page: Page) => page.locator('[data-testid=faq] [aria-expanded]');
/**
 * Without exact, a name also matches as a part of longer ones: "här" would find "läsa villkoren
 * här" too.
 */
const link = (page: Page, name: string) => page.getByRole('link', { name, exact: true });

/** Opens a question, and returns its answer once the one before has closed. */
async function asks(page: Page, question: string) {
  await button(page, question).click();
  await expect(button(page, question)).toHaveAttribute('aria-expanded', 'true');
  await expect(page.getByTestId('answer')).toHaveCount(1);
  return page.getByTestId('answer');
}

test('the FAQ answers one question at a time, with lists, hearts, badges and links', async ({
  reads,
}) => {
  const { page } = await reads();
  // From here window.open() opens nothing and returns null, yet both addresses must still be
  // listed as opened.
  await page.evaluate(() => void (window.open = () => null));
  await button(page, 'MER').click();
  await button(page, 'FAQ').click();
  await expect(questions(page)).toHaveCount(8);
  await expect(page.getByTestId('answer')).toHaveCount(0);
  await expect(button(page, 'MER')).toBeHidden();

  // A locator is looked up anew at each use, so the lines below read whichever answer is open by
  // then, also after further calls of asks().
  const answer = await asks(page, 'Hur röstar jag?');
  await expect(answer.getByRole('listitem')).toHaveCount(3);
  await isAccessible(page);
  // A tap on the answer itself closes it, not just one on the question.
  await tap(answer);
  await expect(answer).toHaveCount(0);

  await asks(page, 'Vad är en tittargrupp?');
  await expect(answer).toHaveText(/hör till\.Grön - 3-9 år.*Orange - 75\+ årAppen/);
  await expect(answer.locator('img')).toHaveCount(7);
  await asks(page, 'Hur räknas min tippning?');
  // The parts between the fixed words may hold no "[", so a tag that was left unread in the text
  // would fail the match.
  await expect(answer).toHaveText(
    /^Du får[^[]*Supernova - Topp 1000[^[]*Brons - Lägsta 25%[^[]*tippa!$/,
  );
  await expect(answer.locator('img')).toHaveCount(13);

  await asks(page, 'Hur tar jag bort mitt konto?');
  await link(page, 'ditt Brakko Konto').click();
  // The full stop belongs to the sentence and is part of the link's text, but must not end up in
  // the address.
  await tabTo(link(page, 'brakko.example/kontakt.'));
  await page.keyboard.press('Enter');
  expect(await openedLinks(page)).toEqual([
    'https://brakko.example/konto',
    'https://brakko.example/kontakt',
  ]);
  // Following a link inside the answer must not count as a tap on the answer, which would close
  // it.
  await expect(button(page, 'Hur tar jag bort mitt konto?')).toHaveAttribute(
    'aria-expanded',
    'true',
  );
  await expect(answer).not.toHaveText(/47\.0\.0l$/);
  await asks(page, 'Var hittar jag användarvillkoren?');
  await expect(answer).toHaveText(/47\.0\.0l$/);
  await goBack(page);
  await isAt(page, '/feed/init');
});

test('the terms slide in over the FAQ, at every visit', async ({ reads }) => {
  const { page, person } = await reads();
  await person.dispatch('setVexonId', 'lo');
  const terms = page.getByRole('dialog', { name: 'Användarvillkor' });
  // Two rounds, one for each way to close the terms. The second one also shows that they open
  // again after an earlier visit.
  for (const close of [() => page.keyboard.press('Escape'), () => goBack(page)]) {
    await goTo(page, '/faq/6');
    await asks(page, 'Var hittar jag användarvillkoren?');
    await tap(link(page, 'läsa villkoren här'));
    await expect(terms.getByRole('heading')).toHaveText([
      'Villkor för Kvintora',
      'Villkor för Brakko Konto',
    ]);
    await expect(terms.getByRole('link')).toHaveText([
      'hjalp@kvintora.example',
      'konto@brakko.example',
    ]);
    await isAccessible(page);
    await close();
    await expect(page.getByTestId('terms')).toHaveCount(0);
    await expect(link(page, 'läsa villkoren här')).toBeVisible();
    // One step back leads out of the FAQ, so the closed terms have left no step of their own
    // behind.
    await goBack(page);
    await isAt(page, '/feed/init');
  }
  const events = JSON.stringify(await trackedEvents(page));
  // The pattern runs across the whole list, so the view of the FAQ has to come before that of the
  // terms.
  expect(events).toMatch(/"faq","viewType":"ovrigt".*"villkor","viewType":"ovrigt"/);

  await goTo(page, '/faq');
  await asks(page, 'Var hittar jag användarvillkoren?');
  await link(page, 'läsa villkoren här').click();
  await link(page, 'hjalp@kvintora.example').click();
  expect(await openedLinks(page)).toEqual(['mailto:hjalp@kvintora.example']);
});

test('whatever the language file holds, the FAQ stands and opens only pages and mails', async ({
  reads,
  control,
}) => {
  const { page, person } = await reads();
  // Merges a new FAQ into the language file and restarts the app. The new texts may take a while
  // to arrive and count() doesn't wait, so the visit is repeated from the start page until the
  // number of questions is right.
  const publishes = async (faq: unknown, count: number) => {
    await control.post('file', { path: 'i18n/se-SV', merge: { translation: { faq } } });
    await person.restarts();
    await expect(async () => {
      await goTo(page, '/feed/init');
      await expect(page.getByTestId('faq')).toBeHidden();
      await goTo(page, '/faq');
      await expect(page.getByTestId('faq')).toBeVisible();
      expect(await questions(page).count()).toBe(count);
    }).toPass({ timeout: 30_000 });
  };
  // Tags are read whatever their case, so [B] closes with [/b]. An unknown tag and one that isn't
  // closed stay as plain text. The two links keep their words, but open nothing.
  const markup =
    '[B]Ja[/b] [x]och[/x] [link ext="javascript:alert(1)"]här[/link] [link ext=tel:1]ring[/link] [i]öppen';
  // The merge adds to the eight questions that are there, which makes nine.
  await publishes({ qna: { '0_q': 'Ny fråga?', '0_a': markup } }, 9);
  await expect(questions(page).last()).toHaveText('Ny fråga?');
  await expect(await asks(page, 'Ny fråga?')).toHaveText('Ja [x]och[/x] här ring [i]öppen 47.0.0l');
  await link(page, 'här').click();
  await link(page, 'ring').click();
  expect(await openedLinks(page)).toEqual([]);

  // With null the questions are gone altogether, while the link for contact still has to stand.
  await publishes(null, 0);
  await expect(link(page, 'brakko.example/kontakt.')).toBeVisible();

  await goBack(page);
  await person.dispatch('setLang', 'en_gb');
  await person.restarts();
  // The English questions have to come from what the app already has, since nothing can be fetched
  // now.
  await page.evaluate(() => window.app.device.network.set(false));
  await goTo(page, '/faq');
  await expect(questions(page).first()).toHaveText('How do I vote?');
  await page.evaluate(() => window.app.device.network.set(true));
  await asks(page, 'What is a viewer group?');
  await expect(text(page, 'Green - Ages 3-9')).toBeVisible();
  await asks(page, 'How is my prediction scored?');
  await expect(text(page, 'Diamond - Better than 75%')).toBeVisible();
});
