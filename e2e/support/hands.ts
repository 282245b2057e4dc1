import { expect, type CDPSession, type Locator, type Page } from '@playwright/test';

export interface Point {
  x: number;
  y: number;
}

/** The button of exactly this name, whatever count its badge adds: "MER" finds "MER, 2" too. */
export function button(within: Page | Locator, name: string | RegExp): Locator {
  if (typeof name !== 'string') return buttonSaying(within, name);
  const literal = name.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
  return buttonSaying(within, new RegExp(`^${literal}(, \\d+)?$`));
}

/** The button whose name holds these words. */
export const buttonSaying = (within: Page | Locator, name: string | RegExp) =>
  within.getByRole('button', { name });

/** Presses the arrow of whatever lies on top. */
export const goBack = (page: Page) => button(page, 'Gå tillbaka').last().click();

/** Clicks a field as a person does, and types over what it holds. It fails if the caret doesn't stay. */
export async function typeInto(field: Locator, text: string): Promise<void> {
  const { keyboard } = field.page();
  await field.click();
  await expect(field).toBeFocused();
  await keyboard.press('ControlOrMeta+a');
  await (text ? keyboard.type(text) : keyboard.press('Backspace'));
}

/** Presses Tab until something has the focus. It fails if the keyboard can't get there. */
export async function tabTo(target: Locator): Promise<void> {
  await expect(target).toBeVisible();
  for (let presses = 0; presses < 80; presses++) {
    if (await target.evaluate((element) => element === document.activeElement)) return;
    await target.page().keyboard.press('Tab');
  }
  throw new Error(`The keyboard doesn't reach ${target}.`);
}

const screens = new WeakMap<Page, Promise<CDPSession>>();

async function touch(page: Page, type: 'touchStart' | 'touchMove' | 'touchEnd', point?: Point) {
  if (!screens.has(page)) screens.set(page, page.context().newCDPSession(page));
  const screen = await screens.get(page);
  await screen?.send('Input.dispatchTouchEvent', { type, touchPoints: point ? [point] : [] });
}

async function middleOf(target: Locator): Promise<Point> {
  await target.scrollIntoViewIfNeeded();
  const box = await target.boundingBox();
  if (!box) throw new Error(`${target} has no place on the screen.`);
  return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
}

/** @public Puts a finger on the middle of something, until it is lifted: for a drag in parts. */
export const fingerOn = async (target: Locator) => fingerAt(target.page(), await middleOf(target));

/** The same at a point, whatever lies there. */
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

/** A real touch, once nothing covers the target and it stands still. */
export async function tap(target: Locator): Promise<void> {
  await target.click({ trial: true });
  await tapAt(target.page(), await middleOf(target));
}

export async function tapAt(page: Page, at: Point): Promise<void> {
  // Sent together: on a busy machine the wait between them would make a long press of it.
  await Promise.all([touch(page, 'touchStart', at), touch(page, 'touchEnd')]);
}

/** Rests a finger on something until `until` is over, which waits for what the hold should bring. */
export async function hold(target: Locator, until: () => Promise<unknown>): Promise<void> {
  const finger = await fingerOn(target);
  await until();
  await finger.lift();
}

/** Draws a finger from the middle of something; `{ x: -200 }` goes left. */
export async function swipe(target: Locator, by: Partial<Point>, steps?: number): Promise<void> {
  const finger = await fingerOn(target);
  await finger.moveBy(by, steps);
  await finger.lift();
}

/** Draws the next page in, well past the half: a busy machine makes no flick of a shorter swipe. */
export async function swipeToNext(pages: Locator): Promise<void> {
  const { y } = await middleOf(pages);
  const { width } = pages.page().viewportSize()!;
  const finger = await fingerAt(pages.page(), { x: 0.8 * width, y });
  await finger.moveBy({ x: -0.7 * width });
  await finger.lift();
}
