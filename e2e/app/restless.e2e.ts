import type { Page } from '@playwright/test';

import { expect, test } from '../support/app';
import { chanceOf, SEED, type Chance } from '../support/chance';
import { button, fingerAt, tapAt } from '../support/hands';
import { PLACES } from '../support/places';

const DURATION = 120_000;
const LONGEST_WAY_OUT = 45_000;
const BETWEEN_TAPS = 150;
/**
 * Real fingers often tap twice. The pauses before the second tap, in milliseconds; with 0 there is
 * none.
 */
const SECOND_TAPS = [0, 150, 350];
const MOVES_IN_A_PLACE = 4;
const WORDS = ['Hej', 'vera', '  ', '0', 'åäö 💜', '<b>%s/../?#', 'http://a', 'x'.repeat(150)];

declare global {
  interface Window {
    unmeant: string[];
  }
}

const LEADS_OUT = /stäng|tillbaka|avbryt|^nej/i;
const TO_THE_START = 'Center meny';

/** What a finger can reach at the moment, and whether anything but the bar is drawn. */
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

/**
 * From now on, notes each double tap of which the app takes both halves, but on two different
 * things: nobody has chosen the second one.
 */
function notesUnmeant(): void {
  const CONTROLS = 'a, button, input, textarea, [role=button], [role=link], [tabindex="0"]';
  let start = 0;
  let before: { control: Element; name: string; start: number; at: number[] } | null = null;
  addEventListener('pointerdown', () => (start = performance.now()), true);
  // Listen on the body: the app stops clicks that come too soon at the document, so they don't get
  // here.
  document.body.addEventListener(
    'click',
    ({ target, clientX, clientY }) => {
      const control = (target as Element).closest(CONTROLS);
      const name = control?.ariaLabel ?? control?.textContent ?? '';
      const at = [clientX, clientY];
      const isSecond = before && start - before.start < 500 && `${before.at}` === `${at}`;
      if (isSecond && control && control !== before?.control)
        window.unmeant.push(`"${before?.name}", then "${name}"`);
      before = control && { control, name, start, at };
    },
    true,
  );
}

async function troubleOn(page: Page): Promise<string | null> {
  const { path, isDrawn, hasFailed } = await look(page);
  if (hasFailed) return `${path} shows the failure card`;
  const unmeant = await page.evaluate(() => window.unmeant);
  if (unmeant.length) return `${path}: a double tap pressed ${unmeant}`;
  return isDrawn ? null : `${path} is blank`;
}

/**
 * Taps a control that should lead towards the start page, and returns its name, or null at the
 * start page. Uses only taps, because an iPhone has neither Escape nor a back button.
 */
async function stepOut(page: Page, turn: number): Promise<string | null> {
  const { path, controls, hasBar } = await look(page);
  const inDialog = controls.filter(({ isInDialog }) => isInDialog);
  if (hasBar && !inDialog.length && path.startsWith('/feed')) return null;

  const near = (inDialog.length ? inDialog : controls).filter(({ isField }) => !isField);
  const ways = [
    near.filter(({ name }) => name === TO_THE_START),
    near.filter(({ name }) => LEADS_OUT.test(name)),
    // A dialog with steps and a round of the quiz have no way out but through them.
    inDialog.length || path.startsWith('/quiz/') ? near : [],
  ].find(({ length }) => length);
  if (!ways) return `${path}: no way out among ${controls.map(({ name }) => name).join(' | ')}`;
  const way = ways[turn % ways.length];
  await tapAt(page, way.at);
  return `${path}: leave by "${way.name}"`;
}

/** Taps, swipes or types once at random, and returns what it has done. */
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
  const pause = oneOf(SECOND_TAPS);
  if (!control.isField && pause) {
    await page.waitForTimeout(pause);
    await tapAt(page, control.at);
    return `${path}: tap "${control.name}" again after ${pause} ms`;
  }
  if (!control.isField) return `${path}: tap "${control.name}"`;
  await page.keyboard.insertText(word);
  await page.keyboard.press('Enter');
  return `${path}: type "${word}" into "${control.name}"`;
}

test(`restless fingers break no screen (SEED=${SEED})`, async ({ page, person, control }) => {
  test.setTimeout(DURATION * 6);
  const chance = chanceOf('fingers');
  const moves: string[] = [];
  const errors: string[] = [];
  page.on('pageerror', (error) => errors.push(error.stack ?? error.message));
  await control.post('state', { c: { o: 304 } });
  await page.evaluate(() => {
    // Open no address outside this machine.
    window.app.device.links.open = async () => true;
    window.unmeant = [];
  });
  await page.evaluate(notesUnmeant);
  await person.signsIn('lo@kvintora.example');
  await expect(button(page, 'MER')).toBeVisible();

  const story = () => `SEED=${SEED}, after\n${moves.slice(-16).join('\n')}\n`;

  async function isSound(after: string) {
    if (after !== moves.at(-1)) moves.push(after);
    const message = story();
    await expect.poll(() => troubleOn(page), { message, intervals: [50, 100] }).toBeNull();
    expect(errors, message).toEqual([]);
  }

  async function getsOut() {
    const end = Date.now() + LONGEST_WAY_OUT;
    for (let turn = 0; await person.me(); turn++) {
      const step = await stepOut(page, turn);
      if (!step) return;
      await isSound(step);
      expect(Date.now(), `No way out works. ${story()}`).toBeLessThan(end);
      await page.waitForTimeout(BETWEEN_TAPS);
    }
  }

  async function opens(place: string) {
    if (!(await person.me())) await person.signsIn('lo@kvintora.example');
    await page.evaluate((path) => window.app.navigate(path), place);
    await isSound(`open ${place}`);
  }

  // A slow machine takes longer, but still visits every screen.
  const end = Date.now() + DURATION;
  const unseen = [...PLACES];
  while (unseen.length || Date.now() < end) {
    const place = unseen.splice(chance.below(unseen.length), 1)[0] ?? chance.oneOf(PLACES);
    // Find the way out twice: right after opening, and from wherever the taps have led.
    await opens(place);
    await getsOut();
    await opens(place);
    for (let left = MOVES_IN_A_PLACE; left; left--) await isSound(await move(page, chance));
    await getsOut();
  }
});
