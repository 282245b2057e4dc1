import type { Browser } from '@playwright/test';

import { expect, test as base, type Control } from '../support/app';
import { Person } from '../support/person';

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

  /** Moves the show on, and spares everybody the wait for their next poll. */
  async shows(c: object) {
    await this.control.post('state', { c });
    await Promise.all([...this.friends, this.milo].map((one) => one.does('STATIC_getState')));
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
