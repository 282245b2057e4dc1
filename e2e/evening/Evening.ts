import { stripVTControlCharacters } from 'node:util';

import type { Browser, BrowserContextOptions, Locator } from '@playwright/test';

import { expect, test as base, type Control } from '../support/app';
import { Person } from '../support/person';
import { goTo, isAt, isReady } from '../support/way';
import { anySettings } from './settings';
import { Storm } from './Storm';

const MOST_TRIES = 6;
/** How long somebody waits for a screen at the first try. Each further try adds as much. */
const PATIENCE = 4000;
const CALM_PATIENCE = 30_000;

/** Gets an `expect` that waits as long as this person, and whether this is another try. */
type Try = (expects: typeof expect, isAgain: boolean) => Promise<unknown>;

/** A viewer at a device, and what its screens have said was done. */
export class Guest extends Person {
  userId = '';
  username = '';
  email = '';
  /** Hearts by song. */
  hearts: Record<number, number> = {};
  /** Points of the whole season's predictions. */
  points = 0;
  /** What the viewer has decided to show to others, by the names in their record. */
  choices: Record<string, boolean> = {};
  /** How many copies they have of the card that is given away. */
  copies = 0;
  /** What is set on the phone itself, such as its language. */
  settings: BrowserContextOptions = {};
  /** Makes calls of this device fail. */
  storm?: Storm;
  /**
   * Whether the app must still be closed in this act. In a storm that happens once in each act, in
   * the middle of something.
   */
  isToClose = false;

  override async restarts() {
    const restart = () => super.restarts();
    await (this.storm ? this.storm.betweenRenewals(this, restart) : restart());
  }

  /** Closes the app at once, even if it has something to store, and opens it again. */
  private async closes(storm: Storm) {
    this.isToClose = false;
    storm.strike(this, 'closes', '');
    await storm.betweenRenewals(this, async () => {
      // Needs its own timeout, because the test's current step has set a shorter one for the whole
      // page.
      await this.page.reload({ timeout: CALM_PATIENCE });
      await isReady(this.page, CALM_PATIENCE);
    });
  }

  /** Tries once, and may close the app meanwhile. Returns whether it has worked. */
  private async worksOnce(storm: Storm, attempt: () => Promise<unknown>) {
    let closing: Promise<void> | undefined;
    const close = () => void (closing = this.closes(storm));
    const timer = this.isToClose && setTimeout(close, storm.momentToClose(this));
    try {
      await attempt();
      return !closing;
    } catch (failure) {
      if (!closing) throw failure;
      return false;
    } finally {
      clearTimeout(timer || undefined);
      await closing;
    }
  }

  /**
   * Without a storm everything must work at once. In a storm people try again, and restart the app
   * if that doesn't help. With `onlyPresses` they never restart it.
   */
  async insists(attempt: Try, { onlyPresses = false } = {}) {
    const { storm } = this;
    if (!storm) return void (await attempt(expect, false));
    let isAgain = false;
    for (let tries = 1; ; tries++) {
      const timeout = tries * PATIENCE;
      const once = () => attempt(expect.configure({ timeout }), isAgain);
      try {
        this.page.setDefaultTimeout(timeout);
        if (onlyPresses) return void (await once());
        if (await this.worksOnce(storm, once)) return;
        isAgain = true;
        continue;
      } catch (failure) {
        if (tries >= MOST_TRIES) throw failure;
        storm.note(
          this,
          `tries again after: ${stripVTControlCharacters(String(failure)).replace(/\s+/g, ' ').slice(0, 1200)}`,
        );
      } finally {
        this.page.setDefaultTimeout(CALM_PATIENCE);
      }
      isAgain = true;
      await this.readsFailure();
      if (tries > 1 && !onlyPresses) await this.restarts();
    }
  }

  /** Presses a button until the screen shows that it has worked. */
  presses(button: Locator, done: Locator) {
    const press: Try = async (expects) => {
      if (!(await done.count())) await button.click();
      await expects(done.first()).toBeVisible();
    };
    return this.insists(press, { onlyPresses: true });
  }

  /** Closes the prompt of a failure. If it has no button, it closes by itself. */
  private async readsFailure() {
    const isTold = async () => (await this.state('life.prompt'))?.type === 'error';
    if (await isTold()) await this.page.keyboard.press('Escape');
    await expect.poll(isTold).toBe(false);
  }
}

/** Three viewers, their devices, and what they do together. */
export class Evening {
  lo!: Guest;
  nils!: Guest;
  milo!: Guest;
  groupId = '';
  gameId = '';
  /** In the order in which they were sent. */
  messages: string[] = [];
  faults: Error[] = [];
  storm?: Storm;
  private devices: Guest[] = [];

  constructor(
    private readonly browser: Browser,
    readonly control: Control,
    private readonly hasAnySettings: boolean,
  ) {}

  get friends() {
    return [this.lo, this.nils];
  }

  async newDevice(known: Partial<Pick<Guest, 'userId' | 'username' | 'email'>> = {}) {
    const settings = this.hasAnySettings ? anySettings(known.email ?? 'new device') : {};
    const page = await this.browser.newPage(settings);
    page.on('pageerror', (error) => this.faults.push(error));
    const guest = Object.assign(new Guest(page, this.control), known, { settings });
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
    for (const guest of this.guests) {
      guest.storm = storm;
      storm.note(guest, JSON.stringify(guest.settings));
    }
    return storm;
  }

  async stormEnds() {
    await Promise.all(this.guests.map(({ page }) => page.unrouteAll({ behavior: 'wait' })));
    for (const holder of [this, ...this.guests]) holder.storm = undefined;
  }

  actBegins() {
    for (const guest of this.guests) guest.isToClose = !!this.storm;
  }

  /**
   * Reloads the pages of some of these guests in a storm. Call it where nobody is in the middle of
   * something.
   */
  async pause(guests = this.guests) {
    const struck = guests.filter((guest) => this.storm?.reloads(guest));
    await Promise.all(struck.map((guest) => guest.restarts()));
  }

  /** Changes the show, and lets the apps read it at once instead of at their next poll. */
  async shows(c: object) {
    await this.control.post('state', { c });
    // If a poll from before the change is still under way, the first try returns false.
    const reads = (one: Guest) => expect.poll(() => one.does('STATIC_getState')).toBeTruthy();
    await Promise.all(this.guests.map(reads));
  }

  ends = () => Promise.all(this.devices.map(({ page }) => page.close()));
}

/** Three devices at the sign-in, while the show stands still. Fails if a page throws an error. */
export const test = base.extend<{ evening: Evening; hasAnySettings: boolean }>({
  /** Whether each viewer's phone has random settings, such as its language. */
  hasAnySettings: [false, { option: true }],
  async evening({ browser, control, hasAnySettings }, use) {
    const evening = new Evening(browser, control, hasAnySettings);
    await evening.begins();
    await use(evening);
    await evening.ends();
    expect(evening.faults).toEqual([]);
  },
});

export const both = ({ friends }: Evening, does: (one: Guest, other: Guest) => Promise<unknown>) =>
  Promise.all([does(friends[0], friends[1]), does(friends[1], friends[0])]);

/** Opens a screen from another one, so that it loads its data again. */
export async function opens({ page }: Pick<Guest, 'page'>, path: string) {
  await goTo(page, '/faq');
  await isAt(page, '/faq');
  await goTo(page, path);
}
