import type { Page } from '@playwright/test';

import { expect, test } from '../support/app';
import { button, fingerAt, tapAt } from '../support/hands';
import { PLACES } from '../support/places';

const SEED = Number(process.env.SEED ?? 1);
const DURATION = 120_000;
const MOVES_IN_A_PLACE = 4;
const WORDS = ['Hej', 'vera', '  ', '0', 'åäö 💜', '<b>%s/../?#', 'http://a', 'x'.repeat(150)];

/** A round of the quiz and the opening clip end by themselves. */
const ENDS_BY_ITSELF = /^\/(quiz\/game|seasonschange)/;

function chanceFrom(seed: number) {
  let state = seed;
  const below = (limit: number) => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return Math.floor((state / 2 ** 32) * limit);
  };
  return { below, oneOf: <T>(items: T[]) => items[below(items.length)] };
}
type Chance = ReturnType<typeof chanceFrom>;

/** What a finger can reach just now, and whether anything but the bar is drawn. */
const look = (page: Page) =>
  page.evaluate(() => {
    const all = (selector: string) => [...document.querySelectorAll<HTMLElement>(selector)];
    const controls = all('button, a, input, textarea, [tabindex="0"], [role=tab]').flatMap(
      (one) => {
        const box = one.getBoundingClientRect();
        const at = { x: box.x + box.width / 2, y: box.y + box.height / 2 };
        if (!one.contains(document.elementFromPoint(at.x, at.y))) return [];
        const name = (one.ariaLabel ?? one.innerText).slice(0, 40);
        const isInDialog = !!one.closest('[role=dialog], [role=alertdialog]');
        return [{ at, name, isInDialog, isField: one.matches('input, textarea') }];
      },
    );
    const hasBar = controls.some(({ name }) => /^MER(,|$)/.test(name));
    const bottom = innerHeight - (hasBar ? 110 : 0);
    const isDrawn = all('[dir=auto], video, input, [role=dialog] img').some((one) => {
      const box = one.getBoundingClientRect();
      return box.width > 0 && box.bottom > 0 && box.top < bottom;
    });
    return {
      path: window.app.path(),
      controls,
      hasBar,
      isDrawn,
      hasFailed: document.body.innerText.includes('Ett oväntat fel har inträffat'),
    };
  });

async function troubleOn(page: Page): Promise<string | null> {
  const { path, controls, hasBar, isDrawn, hasFailed } = await look(page);
  if (hasFailed) return `${path} shows the failure card`;
  if (!isDrawn) return `${path} is blank`;
  const leadsOut = controls.some(
    ({ name, isInDialog }) => isInDialog || /stäng|tillbaka|avbryt/i.test(name),
  );
  if (hasBar || leadsOut || ENDS_BY_ITSELF.test(path)) return null;
  return `${path} has no way out among: ${controls.map(({ name }) => name).join(' | ')}`;
}

/** One tap, swipe or word; tells which. */
async function move(page: Page, { below, oneOf }: Chance): Promise<string> {
  const { path, controls } = await look(page);
  const kind = below(10);
  const anywhere = { x: 10 + below(410), y: 10 + below(910) };
  const by = oneOf([{ x: -250 }, { x: 250 }, { y: -400 }, { y: 400 }]);
  const word = oneOf(WORDS);
  const fields = controls.filter(({ isField }) => isField);
  const staying = controls.filter(({ name }) => !/logga ut|ta bort konto/i.test(name));
  const control = oneOf(kind > 6 && fields.length ? fields : staying);

  if (kind < 2) {
    const finger = await fingerAt(page, anywhere);
    await finger.moveBy(by, 4);
    await finger.lift();
    return `${path}: swipe ${JSON.stringify(by)} from ${JSON.stringify(anywhere)}`;
  }
  if (kind === 2 || !control) {
    await tapAt(page, anywhere);
    return `${path}: tap ${JSON.stringify(anywhere)}`;
  }
  await tapAt(page, control.at);
  if (!control.isField) return `${path}: tap "${control.name}"`;
  await page.keyboard.insertText(word);
  await page.keyboard.press('Enter');
  return `${path}: type "${word}" into "${control.name}"`;
}

test(`restless fingers break no screen (SEED=${SEED})`, async ({ page, person, control }) => {
  test.setTimeout(DURATION * 4);
  const chance = chanceFrom(SEED);
  const moves: string[] = [];
  const errors: string[] = [];
  page.on('pageerror', (error) => errors.push(error.stack ?? error.message));
  await control.post('state', { c: { o: 304 } });
  await page.evaluate(() => {
    // Nothing leaves this machine.
    window.app.device.links.open = async () => true;
  });
  await person.signsIn('lo@kvintora.example');
  await expect(button(page, 'MER')).toBeVisible();

  async function isSound(after: string) {
    moves.push(after);
    const message = `SEED=${SEED}, after\n${moves.slice(-12).join('\n')}\n`;
    await expect.poll(() => troubleOn(page), { message, intervals: [50, 100] }).toBeNull();
    expect(errors, message).toEqual([]);
  }

  // A slow machine takes longer rather than leave a place out.
  const end = Date.now() + DURATION;
  const unseen = [...PLACES];
  while (unseen.length || Date.now() < end) {
    const place = unseen.splice(chance.below(unseen.length), 1)[0] ?? chance.oneOf(PLACES);
    if (!(await person.me())) await person.signsIn('lo@kvintora.example');
    // What was left open would cover the next place.
    await page.keyboard.press('Escape');
    await page.evaluate((path) => window.app.navigate(path), place);
    await isSound(`open ${place}`);
    for (let left = MOVES_IN_A_PLACE; left; left--) await isSound(await move(page, chance));
  }
});
