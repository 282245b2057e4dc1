import { expect, type CDPSession, type Locator, type Page } from '@playwright/test';

import { freezes, rests } from './time';

export interface Point {
  x: number;
  y: number;
}

/**
 * The button with exactly this name. A count in its badge doesn't matter: "MER" finds "MER, 2" too.
 */
export function button(within: Page | Locator, name: string | RegExp): Locator {
  if (typeof name !== 'string') return buttonSaying(within, name);
  const literal = name.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
  return buttonSaying(within, new RegExp(`^${literal}(, \\d+)?$`));
}

/** The button whose name contains these words. */
export const buttonSaying = (within: Page | Locator, name: string | RegExp) =>
  within.getByRole('button', { name });

/** As long as a person needs to see what is new. Sooner, the app takes no press on it. */
const FIRST_LOOK = 500;
const BETWEEN_TRIES = 50;

/**
 * From now on, clicks of all pages are those of a person: who has pressed too soon, and sees that
 * nothing happens, presses again.
 */
export function pressAsPeopleDo(page: Page): void {
  const hand: Pick<Locator, 'click' | 'dblclick'> = Object.getPrototypeOf(page.locator('*'));
  const { click, dblclick } = hand;
  const isRefused = (within: Page) =>
    within.evaluate(() => window.app?.device.presses.isRefused()).catch(() => false);
  hand.click = async function (this: Locator, options) {
    // The first screen shows before `window.app` is there, which tells whether a press was refused.
    if ((await isRefused(this.page())) === undefined && !options?.trial) await seesFirst(this);
    await click.call(this, options);
    while (!options?.trial && (await isRefused(this.page()))) {
      await rests(this.page(), BETWEEN_TRIES);
      await click.call(this, options);
    }
  };
  hand.dblclick = async function (this: Locator, options) {
    await seesFirst(this);
    await dblclick.call(this, options);
  };
}

/** Waits until something can be pressed, and has been there for a while. */
export async function seesFirst(target: Locator): Promise<void> {
  await target.click({ trial: true });
  await rests(target.page(), FIRST_LOOK);
}

/** Presses the back arrow that is on top. */
export const goBack = (page: Page) => button(page, 'Gå tillbaka').last().click();

/** Presses as the screen reader NVDA does in Firefox: with a click that no pointer has made. */
export async function pressByReader(target: Locator): Promise<void> {
  await seesFirst(target);
  const click = { bubbles: true, cancelable: true, detail: 1, pointerType: '' };
  await target.evaluate(
    (element, init) => void element.dispatchEvent(new PointerEvent('click', init)),
    click,
  );
}

/** Replaces the text of a field, as a person does. */
export async function typeInto(field: Locator, text: string): Promise<void> {
  const { keyboard } = field.page();
  await expect(field).toBeEditable();
  await field.click();
  await expect(field).toBeFocused();
  await keyboard.press('ControlOrMeta+a');
  await (text ? keyboard.type(text) : keyboard.press('Backspace'));
}

/** Presses Tab until something has the focus. */
export async function tabTo(target: Locator): Promise<void> {
  await expect(target).toBeVisible();
  for (let presses = 0; presses < 80; presses++) {
    if (await target.evaluate((element) => element === document.activeElement)) return;
    await target.page().keyboard.press('Tab');
  }
  throw new Error(`The keyboard doesn't reach ${target}.`);
}

const screens = new WeakMap<Page, Promise<CDPSession>>();

/** `at` is its time in seconds, if that is not now. */
async function touch(
  page: Page,
  type: 'touchStart' | 'touchMove' | 'touchEnd',
  point?: Point,
  at?: number,
) {
  if (!screens.has(page)) screens.set(page, page.context().newCDPSession(page));
  const screen = await screens.get(page);
  await screen?.send('Input.dispatchTouchEvent', {
    type,
    touchPoints: point ? [point] : [],
    timestamp: at,
  });
}

async function middleOf(target: Locator): Promise<Point> {
  await target.scrollIntoViewIfNeeded();
  const box = await target.boundingBox();
  if (!box) throw new Error(`${target} has no place on the screen.`);
  return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
}

/**
 * Puts a finger on the middle of something and leaves it there, to drag in several steps.
 */
export const fingerOn = async (target: Locator) => fingerAt(target.page(), await middleOf(target));

export async function fingerAt(page: Page, start: Point) {
  let at = start;
  await touch(page, 'touchStart', at);
  return {
    async moveBy({ x = 0, y = 0 }: Partial<Point>, steps = 10) {
      const from = at;
      for (let step = 1; step <= steps; step++) {
        at = { x: from.x + (x * step) / steps, y: from.y + (y * step) / steps };
        await touch(page, 'touchMove', at);
      }
    },
    lift: () => touch(page, 'touchEnd'),
  };
}

/** A real touch. Waits until nothing covers the target and it has stopped moving. */
export async function tap(target: Locator): Promise<void> {
  await seesFirst(target);
  await tapAt(target.page(), await middleOf(target));
}

export async function tapAt(page: Page, at: Point): Promise<void> {
  // Sent together. On a busy machine, a pause between them would make it a long press.
  await Promise.all([touch(page, 'touchStart', at), touch(page, 'touchEnd')]);
}

/**
 * Taps twice on the same spot, whatever is there the second time. The page needs a clock that the
 * test can stop (`takesClock`), because on a busy machine the second tap would be late.
 */
export async function tapTwice(target: Locator, pause: number): Promise<void> {
  await seesFirst(target);
  const page = target.page();
  const at = await middleOf(target);
  await freezes(page);
  await tapAt(page, at);
  for (let left = pause; left > 0; left -= 50) await page.clock.runFor(50);
  await tapAt(page, at);
  await page.clock.resume();
}

export async function hold(target: Locator, until: () => Promise<unknown>): Promise<void> {
  const finger = await fingerOn(target);
  await until();
  await finger.lift();
}

/** Swipes from the middle of something; `{ x: -200 }` goes left. */
export async function swipe(target: Locator, by: Partial<Point>, steps?: number): Promise<void> {
  const finger = await fingerOn(target);
  await finger.moveBy(by, steps);
  await finger.lift();
}

/** How many seconds a swipe takes. */
const SWIPE = 0.15;

/**
 * Swipes from one part of the screen's width to another. Like a person's, the finger slows down
 * before it leaves. The touches have the times of such a swipe, however busy the machine is.
 */
async function turnPage(pages: Locator, from: number, to: number): Promise<void> {
  const page = pages.page();
  const { y } = await middleOf(pages);
  const { width } = page.viewportSize()!;
  const start = Date.now() / 1000 - SWIPE;
  await touch(page, 'touchStart', { x: from * width, y }, start);
  for (let part = 0.1; part < 1; part += 0.1) {
    const way = 1 - (1 - part) ** 3;
    const x = (from + (to - from) * way) * width;
    await touch(page, 'touchMove', { x, y }, start + part * SWIPE);
  }
  await touch(page, 'touchEnd', undefined, start + SWIPE);
}

export const swipeToNext = (pages: Locator) => turnPage(pages, 0.8, 0.1);
export const swipeToPrevious = (pages: Locator) => turnPage(pages, 0.2, 0.9);
