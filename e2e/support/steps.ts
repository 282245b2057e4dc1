import { expect, type Locator, type Page } from '@playwright/test';

import { button } from './hands';
import type { Person } from './person';
import { goTo, isAt } from './way';

/** Somebody who uses the screens of a feature. Each feature adds its own steps. */
export class Steps {
  constructor(readonly person: Person) {}

  get page() {
    return this.person.page;
  }

  button = (name: string | RegExp, within: Page | Locator = this.page) => button(within, name);
  goesTo = (path: string) => goTo(this.page, path);
  isAt = (path: string) => isAt(this.page, path);
  sent = (operation: string) => this.person.control.sent(operation);

  hasSent = (operation: string, times: number) =>
    expect.poll(async () => (await this.sent(operation)).length).toBe(times);
}
