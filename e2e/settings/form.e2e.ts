/*
 * Fills in the user form and checks when its values are sent, corrected, refused or kept. Each
 * test starts at the menu with the form open. Edits stay in the form until the viewer leaves it,
 * and the calls are then compared with what was typed. The name goes to one address of the service
 * and most other fields to another, so both are looked at. A new e-mail address goes its own way,
 * through a dialog, and needs a code or a link.
 */
import { expect, test } from '../support/app';
import { field } from '../support/eyes';
import { button, goBack, tabTo, tap, typeInto } from '../support/hands';
import { isAccessible } from '../support/isAccessible';
import { show } from '../support/phone';
import { goTo, isAt, pathOf } from '../support/way';
import { atMenu, hasSent, MENU, sentTo } from './steps';

const DATA = '/account/set-profiledata';
const PROFILE = '/palvo/users/me/profile';

test.beforeEach(async ({ person }) => {
  await atMenu(person);
  await button(person.page, 'Användaruppgifter').click();
});

test('the form saves once when it is left, and nothing while a field is at fault', async ({
  person,
  control,
}) => {
  const { page } = person;
  // Going back leads to the menu, so the form has to be opened again before the next round.
  const again = () => button(page, 'Användaruppgifter').click();
  await page.getByRole('radio', { name: 'Kvinna' }).click();
  // Four digits are one too few, which puts the form at fault.
  await typeInto(field(page, 'Postnummer'), '9753');
  await expect(page.getByText('Ogiltigt Postnummer')).toBeVisible();
  await isAccessible(page);
  await goBack(page);
  await again();
  // One faulty field holds back the whole form, so the gender, valid in itself, was not saved
  // either.
  await expect(page.getByRole('radio', { name: 'Kvinna' })).not.toBeChecked();
  // Vera writes her name with capitals, so the check for taken names must ignore case.
  await typeInto(field(page, 'Användarnamn'), 'veravisslar');
  await expect(page.getByText('Användarnamnet är upptaget')).toBeVisible();
  await goBack(page);

  await again();
  await typeInto(field(page, 'Förnamn'), 'ÅLo');
  // A phone call comes, and is declined.
  for (const state of ['inactive', 'active'] as const) await show(page, state);
  // The caret stands after "ÅLo". Two steps left put it behind "Å", and "sa-" then makes "Åsa-Lo".
  // If the phone call had moved the focus or the caret, the name would come out differently.
  await page.keyboard.press('ArrowLeft');
  await page.keyboard.press('ArrowLeft');
  await page.keyboard.type('sa-');
  // The space is dropped and the sixth digit cut off, so 97531 is sent below.
  await typeInto(field(page, 'Postnummer'), '975 319');
  await typeInto(field(page, 'Kvintokort som jag samlar på'), 'Guldkort');
  await tap(page.getByRole('radio', { name: 'Annat' }));
  await expect(page.getByRole('radio', { name: 'Annat' })).toBeChecked();
  // The phone call only made the app inactive, and that must not count as leaving the form.
  expect(await sentTo(person, DATA)).toEqual([]);
  await goBack(page);
  await isAt(page, MENU);
  await expect.poll(async () => (await person.me()).firstName).toBe('Åsa-Lo');
  // Only the changed name is sent here, and once. The other fields go together in a single call to
  // DATA.
  expect(await sentTo(person, PROFILE)).toEqual([{ firstName: 'Åsa-Lo' }]);
  expect(await sentTo(person, DATA)).toEqual([
    { collecting: 'Guldkort', gender: 'annat', postal_code: '97531', udid: expect.any(String) },
  ]);

  await again();
  // The token is made old first, so the check for taken names has to cope with that too.
  await control.post('expire');
  await typeInto(field(page, 'Användarnamn'), 'ottofon');
  await expect(page.getByText('Användarnamnet är upptaget')).toBeVisible();
  await expect(field(page, 'Användarnamn')).toBeFocused();
  // With the search failing, the form cannot learn that the name is taken, and only the save on
  // leaving finds out.
  await control.post('fail', { path: '/palvo/users/search/', status: 500, times: 20 });
  await typeInto(field(page, 'Användarnamn'), 'Ottofon');
  await goTo(page, '/vote');
  // Only a banner says that the name is taken, because a prompt would cover the heart.
  await expect(page.getByRole('alert').getByText(/tyvärr upptaget/)).toBeVisible();
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  expect(await pathOf(page)).toMatch(/^\/vote/);
  expect((await person.me()).username).toBe('LoSandvik');

  await button(page, 'Stäng').click();
  await goTo(page, MENU);
  await goTo(page, '/account/profile');
  // The refused name is kept in the form, so the viewer can correct it there.
  await expect(field(page, 'Användarnamn')).toHaveValue('Ottofon');
  await expect(page.getByText('Användarnamnet är upptaget')).toBeVisible();
  await typeInto(field(page, 'Användarnamn'), 'LoSandvik');
  await typeInto(field(page, 'Postnummer'), 'abcde');
  await goBack(page);
  // Back at the menu the failure comes as a prompt, where the vote screen got a banner.
  await expect.poll(() => person.state('life.prompt.code')).toBe('ID-USER-UPDA');
});

test('after typing, only who goes on with Tab sees a frame around the button', async ({
  person: { page },
}) => {
  const song = button(page, 'Kvinto-favoritlåt');
  // Asks the browser whether it would draw the focus ring, which depends on how the focus came
  // about.
  const hasFrame = () => song.evaluate((element) => element.matches(':focus-visible'));
  // Both rounds type in the dialog and close it with Escape. Only the way of opening it differs,
  // and that alone must decide about the frame.
  for (const isByKey of [false, true]) {
    if (isByKey) await page.keyboard.press('Tab');
    if (isByKey) await tabTo(song);
    await (isByKey ? page.keyboard.press('Enter') : song.click());
    await expect(page.getByRole('dialog').getByRole('textbox')).toBeFocused();
    await page.keyboard.type('19');
    await expect(page.getByRole('heading', { name: '2019' })).toBeInViewport();
    await page.keyboard.press('Escape');
    await expect(song).toBeFocused();
    expect(await hasFrame()).toBe(isByKey);
  }
});

test('favourites are picked, shown on the profile and taken back', async ({ person }) => {
  const { page } = person;
  const song = button(page, 'Kvinto-favoritlåt');
  const thisYear = button(page, 'Kvinto-favorit i år');
  // A locator is looked up anew at each use, so this one serves the dialogs of both favourites.
  const search = page.getByRole('dialog').getByRole('textbox');
  await song.click();
  await expect(search).toBeFocused();
  await page.keyboard.type('19');
  await expect(page.getByRole('heading', { name: '2019' })).toBeInViewport();
  await page.mouse.move(200, 600);
  await page.mouse.wheel(0, 700);
  // The heading must stay in view although the list has moved by 700 pixels.
  await expect(page.getByRole('heading', { name: '2019' })).toBeInViewport();
  // One long turn of the wheel may not reach the end, so it is repeated until the last line shows.
  // The short inner limit lets the next turn come soon.
  await expect(async () => {
    await page.mouse.wheel(0, 20_000);
    await expect(page.getByText('Låtens namn visas på din profilsida.')).toBeInViewport({
      timeout: 500,
    });
  }).toPass();
  await expect(page.getByRole('heading', { name: '1968' })).toBeInViewport();
  // The search ignores case: "FYRTORN" finds "Mitt fyrtorn".
  await typeInto(search, 'FYRTORN');
  await page.getByText('Mitt fyrtorn').click();
  await isAccessible(page);
  await page.getByRole('checkbox', { name: 'Mitt fyrtorn' }).click();
  await expect(song).toContainText('Mitt fyrtorn - anka & co');
  await expect(song).toHaveAccessibleDescription('Mitt fyrtorn - anka & co');
  await thisYear.click();
  await expect(page.getByRole('dialog').locator('img[src*="/images/"]').first()).toBeVisible();
  await tap(page.getByText('Tusen trianglar'));
  await expect(thisYear).toContainText('Liv Stjärnholm - Tusen trianglar');
  await goBack(page);
  await hasSent(person, DATA, 'favoriteThisYear', [31]);
  await goTo(page, '/account');
  await expect(page.getByTestId('statistics')).toContainText(/Tusen trianglar.*Mitt fyrtorn/);

  await person.restarts();
  await isAt(page, '/feed/init');
  await goTo(page, '/account/profile');
  await thisYear.click();
  // Asking for a checked box proves that the favourite outlived the restart. Pressing it again
  // takes it back.
  await page.getByRole('checkbox', { name: 'Tusen trianglar', checked: true }).click();
  await song.click();
  await typeInto(search, 'mitt fyr');
  await page.getByRole('checkbox', { name: 'Mitt fyrtorn', checked: true }).click();
  await goTo(page, '/account');
  // The two favourites are cleared in different ways: null for the number of this year's song, and
  // a single space for the text of the other.
  await hasSent(person, DATA, 'favoriteThisYear', [31, null]);
  await hasSent(person, DATA, 'favoriteSong', ['Mitt fyrtorn - anka & co', ' ']);
  await expect(page.getByText('LÄGG TILL', { exact: true })).toHaveCount(2);

  // As if another device still had the old favourite.
  await person.dispatch('profileUpdated', { favoriteThisYear: 31 });
  await person.restarts();
  await expect.poll(async () => (await person.me()).favoriteThisYear).toBeNull();
});

test('another address counts once its code or its link has come back', async ({
  person,
  control,
}) => {
  const { page } = person;
  // Returns the poll without a matcher, so each caller adds the prompt code it expects.
  const prompted = () => expect.poll(() => person.state('life.prompt.code'));
  async function asksFor(address: string) {
    await typeInto(field(page, 'E-postadress'), address);
    // Presses twice on purpose, because an impatient viewer must not cause two requests. The count
    // at the end relies on this.
    await button(page, 'Nästa').dblclick();
  }
  // Left unsaved while the address is changed, to see that the dialog does not lose what is in the
  // form.
  await typeInto(field(page, 'Efternamn'), 'Ek');
  await button(page, 'Ändra e-post').click();
  // The space is dropped while typing, but what remains is no full address, so Nästa stays closed.
  await typeInto(field(page, 'E-postadress'), 'ny@ kvintora');
  await expect(field(page, 'E-postadress')).toHaveValue('ny@kvintora');
  await expect(button(page, 'Nästa')).toBeDisabled();
  await isAccessible(page);
  await asksFor('vera@kvintora.example');
  await prompted().toBe('EAEC-USER-CHAN');
  await person.dispatch('hidePrompt');
  // A refused address is emptied, so the dialog can be used again at once.
  await expect(field(page, 'E-postadress')).toHaveValue('');

  await asksFor('ny@kvintora.example');
  await typeInto(field(page, 'Kod'), '12a34567');
  // Letters are dropped from the code: "12a34567" becomes "1234567".
  await expect(field(page, 'Kod')).toHaveValue('1234567');
  await expect(button(page, 'Verifiera')).toBeDisabled();
  await typeInto(field(page, 'Kod'), '1');
  await button(page, 'Verifiera').click();
  await prompted().toBe('EVEC-USER-CONF');
  await person.dispatch('hidePrompt');
  await typeInto(field(page, 'Kod'), await person.codeTo('ny@kvintora.example'));
  await button(page, 'Verifiera').click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page.getByTestId('field-email')).toContainText(/^E-postny@kvintora.example/);
  await expect(field(page, 'Efternamn')).toHaveValue('Ek');

  await button(page, 'Ändra e-post').click();
  await asksFor('nyare@kvintora.example');
  await expect(field(page, 'Kod')).toBeVisible();
  const { link } = await control.get('codes?to=nyare@kvintora.example');
  // The link confirms the address without any code being typed, while the dialog still waits for
  // one.
  await page.evaluate((address) => window.app.openLink(address), link);
  await expect(page.getByTestId('field-email')).toContainText('nyare@kvintora.example');
  // Three addresses were asked for with six presses, and three calls must have been made.
  expect(await control.log(0, /PATCH .*email/i)).toHaveLength(3);
});
