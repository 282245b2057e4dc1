import { stripVTControlCharacters } from 'node:util';

import type { Browser, Locator } from '@playwright/test';

import { expect, test as base, type Control } from '../support/app';
import { Person } from '../support/person';
import { goTo, isAt } from '../support/way';
import { Storm } from './Storm';

const MOST_TRIES = 6;
/** So long somebody waits for a screen at the first try; at each further one as long again. */
const PATIENCE = 4000;
const CALM_PATIENCE = 30_000;

/** Gets an `expect` that waits as long as its person does, and whether a try has gone before. */
type Try = (expects: typeof expect, isAgain: boolean) => Promise<unknown>;

/** One viewer at one device, and what the screens there have called done. */
export class Guest extends Person {
  userId = '';
  username = '';
  email = '';
  /** By song. */
  hearts: Record<number, number> = {};
  /** Of the whole season's predictions. */
  points = 0;
  /** Copies without a number of the card that changes hands. */
  copies = 0;
  /** What strikes this device's calls. */
  storm?: Storm;

  override async restarts() {
    const restart = () => super.restarts();
    await (this.storm ? this.storm.betweenRenewals(this, restart) : restart());
  }

  /**
   * On a calm evening everything has to work at once. In a storm people try again, and start the
   * app anew when that doesn't help, unless they know that they only have to press once more.
   */
  async insists(attempt: Try, { onlyPresses = false } = {}) {
    if (!this.storm) return void (await attempt(expect, false));
    for (let tries = 1; ; tries++) {
      const timeout = tries * PATIENCE;
      try {
        this.page.setDefaultTimeout(timeout);
        return void (await attempt(expect.configure({ timeout }), tries > 1));
      } catch (failure) {
        if (tries === MOST_TRIES) throw failure;
        this.storm.note(
          this,
          `tries again after: ${stripVTControlCharacters(String(failure)).replace(/\s+/g, ' ').slice(0, 1200)}`,
        );
      } finally {
        this.page.setDefaultTimeout(CALM_PATIENCE);
      }
      await this.readsFailure();
      if (tries > 1 && !onlyPresses) await this.restarts();
    }
  }

  /** Presses a button until the screen says that it has worked. */
  presses(button: Locator, done: Locator) {
    const press: Try = async (expects) => {
      if (!(await done.count())) await button.click();
      await expects(done.first()).toBeVisible();
    };
    return this.insists(press, { onlyPresses: true });
  }

  /** Those that can't be closed go by themselves. */
  private async readsFailure() {
    const isTold = async () => (await this.state('life.prompt'))?.type === 'error';
    if (await isTold()) await this.page.keyboard.press('Escape');
    await expect.poll(isTold).toBe(false);
  }
}

/** Three viewers, their devices, and what they have in common. */
export class Evening {
  lo!: Guest;
  nils!: Guest;
  milo!: Guest;
  groupId = '';
  gameId = '';
  /** In the order in which they were sent. */
  messages: string[] = [];
  /** What any of the pages has thrown. */
  faults: Error[] = [];
  storm?: Storm;
  private devices: Guest[] = [];

  constructor(
    private readonly browser: Browser,
    readonly control: Control,
  ) {}

  get friends() {
    return [this.lo, this.nils];
  }

  /** Opens the app on a device that has never seen it. */
  async newDevice(known: Partial<Pick<Guest, 'userId' | 'username' | 'email'>> = {}) {
    const page = await this.browser.newPage();
    page.on('pageerror', (error) => this.faults.push(error));
    const guest = Object.assign(new Guest(page, this.control), known);
    this.devices.push(guest);
    page.setDefaultTimeout(CALM_PATIENCE);
    await page.goto('/?waits=0');
    await page.waitForFunction(() => window.app?.store.getState().life.appReady);
    return guest;
  }

  async begins() {
    await this.control.post('state', { c: { p: [3, 4], pr: 2 } });
    [this.lo, this.nils, this.milo] = await Promise.all([
      this.newDevice({ userId: 'lo', username: 'LoSandvik', email: 'lo@kvintora.example' }),
      this.newDevice({ username: 'NyaNils', email: 'nils@kvintora.example' }),
      this.newDevice({ userId: 'milo', email: 'milo@kvintora.example' }),
    ]);
  }

  get guests() {
    return [...this.friends, this.milo];
  }

  async stormBegins() {
    const storm = (this.storm = new Storm(this.control));
    await Promise.all(this.guests.map((guest) => storm.strikes(guest)));
    for (const guest of this.guests) guest.storm = storm;
    return storm;
  }

  async stormEnds() {
    await Promise.all(this.guests.map(({ page }) => page.unrouteAll({ behavior: 'wait' })));
    for (const holder of [this, ...this.guests]) holder.storm = undefined;
  }

  /** A moment at which the pages of these guests may reload. */
  async pause(guests = this.guests) {
    const struck = guests.filter((guest) => this.storm?.reloads(guest));
    await Promise.all(struck.map((guest) => guest.restarts()));
  }

  /** Moves the show on, and spares everybody the wait for their next poll. */
  async shows(c: object) {
    await this.control.post('state', { c });
    // A poll that is under way, and may have left before the change, makes the first try give false.
    const reads = (one: Guest) => expect.poll(() => one.does('STATIC_getState')).toBeTruthy();
    await Promise.all(this.guests.map(reads));
  }

  ends = () => Promise.all(this.devices.map(({ page }) => page.close()));
}

/** Three devices at the sign-in, with the show held. No page may throw. */
export const test = base.extend<{ evening: Evening }>({
  async evening({ browser, control }, use) {
    const evening = new Evening(browser, control);
    await evening.begins();
    await use(evening);
    await evening.ends();
    expect(evening.faults).toEqual([]);
  },
});

export const both = ({ friends }: Evening, does: (one: Guest, other: Guest) => Promise<unknown>) =>
  Promise.all([does(friends[0], friends[1]), does(friends[1], friends[0])]);

/** Comes to a screen from another one, so that it asks for what it shows. */
export async function opens({ page }: Pick<Guest, 'page'>, path: string) {
  await goTo(page, '/faq');
  await isAt(page, '/faq');
  await goTo(page, path);
}
