/*
 * Gives tests a viewer of the live TV overlay. The `watches` fixture signs a reader in and wraps
 * the person in a `Viewer`, whose locators and steps share one page. A test pushes a schedule
 * through the control server, turns the phone or opens the overlay, and then checks the picture.
 */
import { expect, test as base } from '../feed/reader';
import type { Person } from '../support/person';
import { keyboard, turn } from '../support/phone';
import { Steps } from '../support/steps';

const TURNED = { width: 932, height: 430 };

/** A programme. Its times are seconds after `push` is called. */
export interface Programme {
  title: string;
  from: number;
  to: number;
  live?: number;
  /**
   * At the push `rerun` has run for 20 seconds, so its film belongs at second 30 + 20 = 50.
   */
  startPoint?: number;
  lrId?: string;
  bug?: string;
}

const LOGO = JSON.stringify({ f: '{here}/images/channel/logo.png', w: 192, h: 108 });
export const rerun: Programme = { title: 'Repris', from: -20, to: 600, startPoint: 30, bug: LOGO };
export const live: Programme = {
  title: 'Direkt',
  from: -1,
  to: 600,
  live: 1,
  lrId: 'lr1',
  bug: 'null',
};

class Viewer extends Steps {
  readonly overlay;
  readonly film;
  readonly bumper;
  readonly picture;
  readonly field;

  constructor(person: Person) {
    super(person);
    const { page } = person;
    this.overlay = page.getByRole('dialog', { name: 'Live-tv' });
    this.picture = page.getByTestId('tv-picture');
    this.film = this.picture.getByTestId('video').locator('video');
    this.bumper = page.getByTestId('bumper').locator('video');
    this.field = page.getByRole('textbox', { name: 'Skriv här' });
  }

  keyboard = (height: number) => keyboard(this.page, height);
  schedulesAsked = async () => (await this.sent('GetStream')).length;

  pushText = (schedule: string) =>
    this.person.control.post('event', { field: 'onCreateStream', payload: { schedule } });

  /** Returns the time from which the programmes' times count, in seconds. */
  async push(...programmes: Programme[]): Promise<number> {
    const now = Math.floor(Date.now() / 1000);
    // With `now` 1000, `from: -20` and `to: 600` become 980 and 1600. Without programmes the text
    // is `[]`, an empty schedule.
    const items = programmes.map(({ from, to, ...rest }) => ({
      ...rest,
      videoId: 'tvfilm',
      startTime: now + from,
      endTime: now + to,
    }));
    await this.pushText(JSON.stringify(items));
    return now;
  }

  async turn(to: 'landscape' | 'portrait' = 'landscape') {
    const { page } = this.person;
    await turn(page, to);
    await page.setViewportSize(to === 'landscape' ? TURNED : { width: 430, height: 932 });
  }

  /**
   * The film is also muted while the bumper runs, so `muted` counts only once the bumper is gone.
   */
  async sees({ muted = false } = {}) {
    await expect(this.film).toHaveJSProperty('paused', false);
    await expect(this.bumper).toHaveCount(0);
    await expect(this.film).toHaveJSProperty('muted', muted);
  }

  /** Returns a function that checks that the film has played on in the same element. */
  async marksFilm() {
    // A handle stays with this one element, whereas a locator would also accept a new film put in
    // its place.
    const film = (await this.film.elementHandle())!;
    return async () =>
      expect(await film.evaluate((one: HTMLVideoElement) => one.isConnected && !one.paused)).toBe(
        true,
      );
  }

  hasSize = (width: number, height: number) =>
    expect
      .poll(async () => {
        // The box is null while the picture is missing, and then the poll tries again.
        const box = await this.picture.boundingBox();
        return box && [Math.round(box.width), Math.round(box.height)];
      })
      .toEqual([width, height]);
}

export const test = base.extend<{ watches: (userId?: string) => Promise<Viewer> }>({
  watches: ({ reads }, use) => use(async (userId) => new Viewer((await reads(userId)).person)),
});

export { expect };
