/*
 * Checks the three carousels that greet a viewer after the sign-in, and what they save. The number
 * that `isNextOf` gives the user beforehand decides which one comes, so it has to be set before
 * `signsIn`. A test then walks through the cards and compares the values sent, read by `stored`,
 * with what the screen shows. `isOver` finishes by checking that no carousel is left.
 */
import { expect, type Control } from '../support/app';
import { isAccessible } from '../support/isAccessible';
import { LO } from '../support/person';
import { openedLinks } from '../support/phone';
import { test, type SignInSteps } from './signInSteps';

/**
 * The number is that of the last carousel seen: 0 brings the first and 1 the second. With 1 and a
 * known postal code, the second has nothing to ask, so the third comes at once. `more` adds fields
 * to the user itself, beside the contest.
 */
const isNextOf = (control: Control, onboarding: number, more = {}) =>
  control.post('user', { userId: 'lo', contest: { onboarding, shareVidora: '0' }, ...more });
/**
 * Gives the values sent for one field in their order, so repeats show up too. Calls without the
 * field are left out, as the same path also saves other things.
 */
const stored = async (control: Control, field: string) =>
  (await control.log(0, /set-profiledata/))
    .filter(({ body }) => field in body)
    .map(({ body }) => body[field]);
/**
 * The `\b` keeps out longer words that merely begin with "Stäng".
 */
const isOver = (viewer: SignInSteps) =>
  expect(viewer.page.getByText(/Nej tack|Stäng\b/)).toHaveCount(0);

test('the first carousel comes once, and counts as soon as it shows', async ({
  viewer,
  control,
}) => {
  const { page, person } = viewer;
  await isNextOf(control, 0);
  await viewer.signsIn(LO);
  await viewer.sees('Piffa till din profilsida');
  // Saved while the first card is still showing, before any press, so whoever leaves early doesn't
  // get the carousel again.
  await expect.poll(() => stored(control, 'onboarding')).toEqual([1]);
  const rank = { id: 1, type: 'rank', mess: 'rank', rank: 7, timed: 10, link: false, prio: 2 };
  // The notice arrives while the cards are open. It has to wait until they are closed, and must
  // not get lost either.
  await person.dispatch('addNotice', rank);
  await viewer.press('Fortsätt');
  // The second click doesn't close the card that the first one has led to.
  await viewer.button('Fortsätt').dblclick();

  // Swipe back, and on again. Let each card come to rest first: if it is touched while it moves, it
  // goes back.
  const rests = (card: string) =>
    expect(page.getByRole('heading', { name: card })).toBeInViewport({ ratio: 1 });
  // Moves in eight steps, so the page sees a drag and not one jump. From 100 to 300 goes back a
  // card, from 300 to 100 goes on.
  const swipe = async (from: number, to: number) => {
    await page.mouse.move(from, 400);
    await page.mouse.down();
    await page.mouse.move(to, 400, { steps: 8 });
    await page.mouse.up();
  };
  await rests('Välj bland olika teman');
  await swipe(100, 300);
  await rests('Skapa din avatar');
  await expect(viewer.button('Fortsätt')).toBeVisible();
  await swipe(300, 100);
  await rests('Välj bland olika teman');
  await viewer.seesNot('Grattis! Ny nivå!');
  await viewer.press('Stäng');
  await viewer.sees('Grattis! Ny nivå!');
  await isOver(viewer);
  await person.settles();
  await isOver(viewer);
  // Still a single 1: neither swiping nor closing has saved it again.
  expect(await stored(control, 'onboarding')).toEqual([1]);
});

test('the second one asks for a postal code, and keeps it until it is saved', async ({
  viewer,
  control,
}) => {
  const { page, person } = viewer;
  await isNextOf(control, 1);
  await viewer.signsIn(LO);
  await viewer.sees('Tippa resultatet i Raverividize tävlingar');
  // The first card offers no refusal; it has appeared after two presses.
  await expect(viewer.button('Nej tack')).toHaveCount(0);
  await viewer.press('Fortsätt');
  await viewer.press('Fortsätt');
  await expect(viewer.button('Nej tack')).toBeVisible();
  await isAccessible(page);
  await viewer.press('Ange postnummer');
  await isAccessible(page);

  const save = () => viewer.button('Fortsätt').click();
  await viewer.fills('POSTNUMMER', '1234');
  await save();
  await viewer.sees('Ogiltigt postnummer');
  await control.post('fail', {
    path: '/account/set-profiledata',
    status: 400,
    body: { type: 'INVALID_DEMOGRAPHIC' },
  });
  // The field keeps the digits alone, so "12 x345" becomes 12345 and passes the app's own check,
  // unlike the four digits before. This time it is the service that refuses.
  await viewer.fills('POSTNUMMER', '12 x345');
  await save();
  await expect.poll(() => person.state('life.prompt.mess')).toContain('postnummer');
  await person.dispatch('hidePrompt');
  // The refusal has left the field filled, so the next save needs no typing.
  await expect(page.getByLabel('POSTNUMMER', { exact: true })).toHaveValue('12345');
  await save();
  await isOver(viewer);
  expect((await person.me()).postal_code).toBe('12345');
  expect((await control.log(0, /POST .*demographic/)).at(-1)?.body).toEqual({
    demographics: [{ prop: 'postal_code', value: '12345' }],
  });
});

test('the third one shares what is watched, and the last choice holds', async ({
  viewer,
  control,
}) => {
  const { page, person } = viewer;
  await isNextOf(control, 1, { postal_code: '12345' });
  await viewer.signsIn(LO);
  await viewer.sees('Titta på Kvintora i Vidora');
  await expect.poll(() => stored(control, 'onboarding')).toEqual([3]);
  for (let card = 0; card < 3; card++) await viewer.press('Fortsätt');
  await viewer.press('Tillåt koppling');
  const share = page.getByRole('switch');
  await expect(share).not.toBeChecked();
  await share.click();
  await share.click();
  // Two quick clicks end where they began, yet both must be sent, and in this order, or the
  // service could be left with '1'.
  await expect.poll(() => stored(control, 'shareVidora')).toEqual(['1', '0']);

  // A lost call is repeated, and the choice stays.
  await page.route('**/account/set-profiledata', (route) => route.abort(), { times: 1 });
  await share.click();
  // The aborted call didn't reach the service, so the last '1' comes from the repeat.
  await expect.poll(() => stored(control, 'shareVidora')).toEqual(['1', '0', '1']);
  await expect(share).toBeChecked();

  await viewer.press('Läs mer om information som delas');
  await page.getByRole('link', { name: 'på denna sida.' }).click();
  expect(await openedLinks(page)).toHaveLength(1);
  await viewer.press('Fortsätt');
  await isOver(viewer);
  await person.restarts();
  await person.settles();
  await isOver(viewer);
});
