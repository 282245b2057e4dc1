import { expect, test } from '../support/app';
import { tab, text } from '../support/eyes';
import { button, tapTwice } from '../support/hands';
import { rests, takesClock } from '../support/time';
import { goTo, isAt, pathOf } from '../support/way';

/** Long enough for whatever a second tap would do. */
const AFTERMATH = 1000;

for (const pause of [150, 350]) {
  test(`a second tap after ${pause} ms chooses nothing by itself`, async ({
    page,
    person,
    control,
  }) => {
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
    await button(page, 'Mina inställningar').click();
    await isAt(page, '/account/profile_select');
    await tapTwice(text(page, 'Språk'), pause);
    await rests(page, AFTERMATH);
    await expect(text(page, 'Språk')).toBeVisible();

    await goTo(page, '/faq');
    const question = page.locator('[aria-expanded]').first();
    await tapTwice(question, pause);
    await rests(page, AFTERMATH);
    await expect(question).toHaveAttribute('aria-expanded', 'true');
  });
}
