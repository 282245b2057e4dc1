/*
 * Taps twice on the same spot and checks that the second tap does nothing to what the first has
 * brought there. The first tests do so at two pauses on a list, a menu, a settings row and a
 * question that unfolds. The last one lays a song exactly where the next screen has an arrow, and
 * steers the clock to time both taps. After the taps a rest comes before the final check, since an
 * unwanted effect may show late.
 */
import { expect, test } from '../support/app';
import { tab, text } from '../support/eyes';
import { button, fingerAt, seesFirst, tapAt, tapTwice } from '../support/hands';
import { heart } from '../support/hearts';
import { freezes, rests, takesClock } from '../support/time';
import { goTo, isAt, pathOf } from '../support/way';

/** Long enough for whatever a second tap would do. */
const AFTERMATH = 1000;

for (const pause of [150, 350]) {
  test(`a second tap after ${pause} ms chooses nothing by itself`, async ({
    page,
    person,
    control,
  }) => {
    // Two requests are needed: when the first row goes, the second may move under the finger. One
    // must be left, and one DELETE sent.
    await control.post('user', { userId: 'lo', requests: ['tuva', 'ines'] });
    await person.signsInAs('lo');
    await takesClock(page);
    await goTo(page, '/account');
    await tab(page, 'Vänner').click();
    await tapTwice(button(page, /^Neka/).first(), pause);
    await expect(button(page, /^Neka/)).toHaveCount(1);
    await rests(page, AFTERMATH);
    await expect(button(page, /^Neka/)).toHaveCount(1);
    const declined = () => control.log(0, /DELETE \/palvo\/users\/me\/friends/);
    await expect.poll(declined).toHaveLength(1);

    await goTo(page, '/feed/init');
    await tapTwice(button(page, 'MER'), pause);
    await rests(page, AFTERMATH);
    expect(await pathOf(page)).toBe('/feed/init');
    // This click works only if the menu is still open, so the second tap hasn't closed it either.
    await button(page, 'Mina inställningar').click();
    await isAt(page, '/account/profile_select');
    await tapTwice(text(page, 'Språk'), pause);
    await rests(page, AFTERMATH);
    await expect(text(page, 'Språk')).toBeVisible();

    await goTo(page, '/faq');
    const question = page.locator('[aria-expanded]').first();
    await tapTwice(question, pause);
    await rests(page, AFTERMATH);
    // Had both taps counted, the question would have opened and closed again, and this would be
    // "false".
    await expect(question).toHaveAttribute('aria-expanded', 'true');
  });
}

test.describe('on a slow phone', () => {
  test.use({ reducedMotion: 'reduce' });

  test('an impatient second tap on a song turns no page of what the first has opened', async ({
    person,
    control,
  }) => {
    const { page } = person;
    await control.post('state', { c: { o: 301 } });
    await person.signsInAs('lo');
    await takesClock(page);
    await goTo(page, '/vote/304');
    await seesFirst(heart(page));
    // The arrow's place is measured on the voting screen beforehand, because the second tap has to
    // land there before anything can be looked up.
    const arrow = (await button(page, 'Föregående Artist').boundingBox())!;
    await goTo(page, '/vote/start');
    const song = page.getByRole('button', { name: /Orkan i ett vattenglas/ });
    await seesFirst(song);
    const at = { x: arrow.x + arrow.width / 2, y: arrow.y + arrow.height / 2 };
    await page.mouse.move(at.x, at.y);
    // Scrolls until the song's top is 40 pixels above the arrow's middle. With the song at 900 and
    // the arrow at 500, it scrolls by 440 and the top comes to 460, so the finger is on the song.
    await page.mouse.wheel(0, (await song.boundingBox())!.y + 40 - at.y);
    await rests(page, AFTERMATH);
    await freezes(page);
    const finger = await fingerAt(page, at);
    // The finger stays down for 700 ms and taps again 100 ms after lifting. With the clock frozen,
    // these times hold on a slow machine too.
    await page.clock.runFor(700);
    await finger.lift();
    await page.clock.runFor(100);
    await tapAt(page, at);
    await page.clock.resume();
    await rests(page, AFTERMATH);
    // If the second tap had reached the arrow, the heart would name another song.
    await expect(heart(page)).toHaveAccessibleName(/Orkan i ett vattenglas/);
  });
});
