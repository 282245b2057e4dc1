/*
 * Plays a viewer's prediction in the browser: filling the slots, sending, locking, scoring, and
 * moving between competitions. A test opens a page with arrive, acts through that page, and uses
 * control to order failures, publish data or read what the service was sent, while person.directs
 * moves the evening along. PICKS fills the seven slots of competition 3. A prediction is sent when
 * its last slot is filled, so several tests start one pick short or move a pick to open a gap.
 */
import { expect, test } from '../support/app';
import { picture, text } from '../support/eyes';
import { button, tap } from '../support/hands';
import { holdsAnswer } from '../support/holdsAnswer';
import { isAccessible } from '../support/isAccessible';
import type { Person } from '../support/person';
import { goTo, isAt } from '../support/way';
import {
  arrive,
  ARTISTS,
  bySlot,
  changesSent,
  choose,
  chooser,
  pick,
  PICKS,
  publishPlaces,
  republish,
  slot,
  THANKS,
} from './steps';

const registered = { predictions: { 3: PICKS } };
const progress = ({ page }: Person) => page.getByRole('progressbar');

/**
 * Saves the first six picks through the app's own action instead of the chooser. Slot 7 stays
 * empty, so one more pick completes the prediction and sends it.
 */
async function withSixPicks(person: Person) {
  await arrive(person, '/prediction/3');
  const prediction = bySlot(PICKS.slice(0, 6));
  await person.dispatch('savePrediction', { user: 'lo', compID: 3, prediction });
}

test('from the tile to a registered prediction, which a reload brings back', async ({
  person,
  control,
}) => {
  const { page } = person;
  await arrive(person, '/gamestate');
  await page.getByRole('button', { name: /^MER/ }).click();
  await page.getByRole('button', { name: /^tippa/i }).click();
  await expect(page.getByRole('heading', { name: 'Diamant 2' })).toBeVisible();
  await expect(picture(page, '103 poäng').first()).toBeVisible();
  await expect(
    page.getByRole('link', { name: /^Resultat Deltävling 2 4 rätt 46 poäng/ }),
  ).toBeVisible();
  await isAccessible(page);
  await tap(page.getByRole('link', { name: /^Deltävling 3 Stänger om.*Lägg din tippning nu!/ }));

  await expect(text(page, 'för att tippa')).toBeVisible();
  await slot(page, 7).dblclick();
  await expect(chooser(page)).toHaveCount(1);
  await choose(page, ARTISTS[307]!);
  await expect(progress(person)).toHaveText('17');
  await expect(page.getByText('Din tippning sparas om du blir')).toBeVisible();
  // The single pick has to survive a visit to the next competition and, below, a restart, though
  // nothing has been sent.
  await button(page, 'Nästa tävling').click();
  await button(page, 'Föregående tävling').click();
  await expect(button(page, 'Plats 7, Rut Raketgren')).toBeVisible();
  await isAccessible(page);

  await person.restarts();
  await goTo(page, '/prediction/3');
  await expect(button(page, 'Plats 7, Rut Raketgren')).toBeVisible();
  await pick(page, 5, 305);
  await pick(page, 1, 301);
  await slot(page, 2).click();
  // Liv, Kvist and Rut already stand in slots 1, 5 and 7, so they come after the free artists,
  // with a label. The array fixes both the order and the number of buttons.
  await expect(chooser(page).getByRole('button')).toContainText([
    '',
    /Jonatan/,
    /Hatten/,
    /Vera/,
    /Amir/,
    /Liv.*FINAL/,
    /Kvist.*LÄMNAR/,
    /Rut.*LÄMNAR/,
  ]);
  await isAccessible(page);
  await button(page, 'Stäng').click();
  await expect(button(page, 'Plats 2')).toBeVisible();

  // Slots 1, 5 and 7 are taken, so these three picks leave slot 6 as the gap, and an incomplete
  // prediction sends nothing.
  for (const place of [2, 3, 4]) await pick(page, place, PICKS[place - 1]!);
  expect(await changesSent(control)).toEqual([]);
  await slot(page, 6).click();
  // The last pick is made right after the expiry, so a first attempt may be refused. The filter
  // below counts what was taken: one full prediction.
  await control.post('expire');
  await choose(page, ARTISTS[306]!);
  await expect(progress(person)).toHaveText(THANKS);
  const taken = (await control.log(0, /prediction\/set/)).filter(({ status }) => status === 200);
  expect(taken.map(({ body }) => body)).toEqual([
    { cid: 3, udid: expect.stringMatching(/^.{7}$/), prediction: bySlot(PICKS) },
  ]);

  await person.restarts();
  await goTo(page, '/prediction/3');
  await expect(progress(person)).toHaveText(THANKS);
});

test('a move leaves the registered prediction until the new one is complete', async ({
  person,
  control,
}) => {
  const { page } = person;
  await arrive(person, '/prediction/3', 'lo', registered);
  // Artist 301 stands in slot 1, so picking it for slot 7 moves it there, pushes out 307 and
  // empties slot 1. The later pick of 307 for slot 1 closes the gap, so the whole swap makes one
  // set call.
  await pick(page, 7, 301);
  await expect(button(page, 'Plats 1')).toBeVisible();
  await expect(progress(person)).toHaveText('67');
  await person.restarts();
  await goTo(page, '/prediction/3');
  await expect(progress(person)).toHaveText('67');
  await pick(page, 1, 307);
  await expect(progress(person)).toHaveText(THANKS);
  expect(await changesSent(control)).toEqual(['set']);

  // This opens a gap again just before the lock. The unfinished move is dropped, and slot 7 shows
  // Liv from the last registered prediction.
  await pick(page, 7, 307);
  await expect(progress(person)).toHaveText('67');
  await person.directs({ p: [4] });
  await expect(text(page, 'Lycka till')).toBeVisible();
  await expect(picture(page, 'Plats 7, Liv Stjärnholm')).toBeVisible();
  expect(await changesSent(control)).toEqual(['set']);
});

test('the last pick shows at once, marked until the service has taken or refused it', async ({
  person,
  control,
}) => {
  const { page } = person;
  await withSixPicks(person);
  const fail = (order: object) => control.post('fail', { path: '/prediction/set', ...order });

  // The answer is held from before the pick, so the state between sending and being taken can be
  // looked at.
  const answer = await holdsAnswer(page, '**/prediction/set');
  await pick(page, 7, 307);
  await expect(button(page, 'Plats 7, Rut Raketgren, skickas')).toBeVisible();
  await expect(progress(person)).toHaveText('Din tippning skickas …');
  await isAccessible(page);
  // Moving 306 from slot 6 to slot 7 while the first call is pending leaves a gap. The late answer
  // must not cause a second call.
  await pick(page, 7, 306);
  await expect(button(page, 'Plats 6')).toBeVisible();
  await expect(progress(person)).toHaveText('67');
  answer();
  await expect.poll(() => person.state('unfinished.waiting.lo.predictions')).toEqual([]);
  expect(await changesSent(control)).toEqual(['set']);

  for (const [refusal, said] of [
    ['TOO_MANY_REQUESTS', 'TMR-PRED-SAVE'],
    ['UDID_MISMATCH', 'AIU-PRED-SAVE'],
  ]) {
    // Slot 6 is the gap, so 307 completes the prediction and sends it. A refusal takes that pick
    // out again, which also gives the second refusal the same start.
    await fail({ status: 400, body: { type: refusal } });
    await pick(page, 6, 307);
    await expect(page.getByRole('alertdialog')).toBeVisible();
    expect(await person.state('life.prompt.code')).toBe(said);
    await person.dispatch('hidePrompt');
    await expect(button(page, 'Plats 6')).toBeVisible();
  }

  // A dropped call is no refusal: the pick stays, and the prediction counts as registered after a
  // restart.
  await fail({ drop: true });
  await pick(page, 6, 307);
  await person.restarts();
  await goTo(page, '/prediction/3');
  await expect(progress(person)).toHaveText(THANKS);
  await expect(button(page, 'Plats 6, Rut Raketgren')).toBeVisible();
});

test('the evening locks, scores, and moves the cards on', async ({ person, control }) => {
  const { page } = person;
  await arrive(person, '/prediction/3', 'lo', registered);
  // The chooser is already open when the lock comes, so the choice from it is too late and the
  // page must show the lock all the same.
  await slot(page, 7).click();
  await person.directs({ p: [4] });
  await choose(page, ARTISTS[301]!);
  for (const shown of ['Tippningen är nu låst!', 'Lycka till', 'Dela tippning']) {
    await expect(text(page, shown)).toBeVisible();
  }
  await expect(slot(page, 1)).toHaveCount(0);
  await expect(page.getByText(/^Stänger/)).toHaveCount(0);

  // Published places alone don't make a result. The page waits for correction until pr names
  // competition 3.
  await publishPlaces(control);
  await person.directs({});
  await expect(text(page, 'Väntar på rättning')).toBeVisible();
  await expect(page.getByText('Du lade tyvärr')).toHaveCount(0);

  await person.calls();
  await person.directs({ pr: 3 });
  await button(page, 'Gå tillbaka').click();
  await expect(page.getByRole('heading', { name: 'Diamant 1' })).toBeVisible();
  await expect(page.getByRole('link', { name: /^Deltävling 4/ })).toBeVisible();
  await page.getByRole('link', { name: /^Resultat Deltävling 3/ }).click();
  await expect(text(page, 'Vi har ett...')).toBeVisible();
  await expect(picture(page, '56 poäng')).toBeVisible();
  await expect(picture(page, /^Plats \d, .*, rätt$/)).toHaveCount(5);
  await expect(picture(page, 'Plats 2, Den Hemliga Hatten')).toBeVisible();
  await isAccessible(page);
  await button(page, 'Gå tillbaka').click();
  await expect(text(page, 'Sverige')).toBeVisible();
  // Once the app has the result of a prediction, it doesn't load it again.
  const told = (await person.calls(/GET \/prediction\/get/)).map(({ answer }) => answer[3].result);
  expect(told.filter((result) => result.length)).toHaveLength(1);
});

test('the address, the arrows, and competitions that can’t be predicted', async ({ person }) => {
  const { page } = person;
  // The address falls back to competition 1, which has no arrow back. After the loop two more
  // steps remain, and the last competition has no arrow forward.
  await arrive(person, '/prediction/99');
  await isAt(page, '/prediction/1');
  await expect(button(page, 'Föregående tävling')).toHaveCount(0);
  for (const cid of [2, 3, 4, 5]) {
    await button(page, 'Nästa tävling').click();
    await isAt(page, `/prediction/${cid}`);
  }
  await expect(page.getByText('VI VÄNTAR PÅ')).toBeVisible();
  await button(page, 'Nästa tävling').click();
  await expect(page.getByText('Det går bara att tippa')).toBeVisible();
  await expect(page.getByRole('tab')).toHaveText(['Tippa']);
  await button(page, 'Nästa tävling').click();
  await expect(button(page, 'Nästa tävling')).toHaveCount(0);
});

test('a final has numbered slots, and a new line-up wipes no prediction', async ({
  person,
  control,
}) => {
  const { page } = person;
  // The two slots set to -1 aren't shown, which leaves five buttons, numbered 1 to 5.
  await republish(control, 4, ({ fo }) => (fo.po = bySlot([1, 2, 3, 4, 5, -1, -1])));
  await arrive(person, '/prediction/4', 'lo', { predictions: { 4: [401, 402, 403, 404, 405] } });
  await control.post('file', {
    path: '5/lineup',
    merge: { season: { settings: { includeCountry: true } } },
  });
  await person.directs({});
  await expect(button(page, /^Plats/)).toHaveText(['1', '2', '3', '4', '5']);
  await expect(text(page, 'Till Final')).toHaveCount(0);
  await slot(page, 2).click();
  await expect(button(page, /^Finland.*Aron Järvsköld 2$/)).toBeVisible();
  // Edda is 407 and new to this prediction, so she replaces 402 in slot 2 without opening a gap.
  // The five slots stay filled, and the change is sent at once.
  await choose(page, 'Edda Havsfrid');
  await expect(button(page, /^Plats 2.*Edda/)).toBeVisible();
  await expect(progress(person)).toHaveText(THANKS);
  const [{ body }] = await control.log(0, /prediction\/set/);
  expect(body.prediction).toEqual(bySlot([401, 407, 403, 404, 405]));
  await isAccessible(page);
});
