import { expect, type Page } from '@playwright/test';

import type { Control, LoggedCall } from './control';
import { isKept } from './isKept';
import { rests } from './time';
import { isReady } from './way';

const emailOf = (userId: string) => `${userId}@kvintora.example`;

export const LO = emailOf('lo');

/** The result of an action, or the code of its error. */
export type Outcome = { value: any } | { refused: string };

/** "POST /login/login"; for GraphQL the name of the operation. */
export const nameOf = ({ method, path, body }: LoggedCall) =>
  /(?:query|mutation) (\w+)/.exec(body?.query ?? '')?.[1] ?? `${method} ${path}`;

/** Somebody who uses the app through `window.app`, without its screens. */
export class Person {
  private seen = 0;

  constructor(
    readonly page: Page,
    readonly control: Control,
  ) {}

  /** Dispatches one of the app's actions, and waits for its result. */
  tries(action: string, ...given: unknown[]): Promise<Outcome> {
    return this.page.evaluate(
      async ([name, args]) => {
        const { actions, store } = window.app;
        try {
          const value = await store.dispatch(actions[name](...args));
          // On its way out of the page, a failure would lose its members.
          return { value: value instanceof Error ? { ...value } : value };
        } catch (failure: any) {
          return { refused: String(failure?.type ?? failure) };
        }
      },
      [action, given] as const,
    );
  }

  async does(action: string, ...given: unknown[]): Promise<any> {
    const outcome = await this.tries(action, ...given);
    if ('refused' in outcome) throw new Error(`${action}: ${outcome.refused}`);
    return outcome.value;
  }

  asks(service: string, ...given: unknown[]): Promise<any> {
    return this.page.evaluate(([name, args]) => window.app.services[name](...args), [
      service,
      given,
    ] as const);
  }

  dispatch(type: string, data?: unknown): Promise<void> {
    return this.page.evaluate((action) => void window.app.store.dispatch(action), { type, data });
  }

  /**
   * Signs out, and resolves when that is over. If somebody signed in earlier, their calls would
   * still be made as the last viewer.
   */
  async signsOut(): Promise<void> {
    await this.does('logout');
    await expect.poll(() => this.state('user.currentUserId')).toBeNull();
  }

  /** A member of the stored state, such as "life.prompt". */
  state(path: string): Promise<any> {
    return this.page.evaluate(
      (names) =>
        names.split('.').reduce((value, name) => value?.[name], window.app.store.getState()),
      path,
    );
  }

  async me(): Promise<any> {
    const { users, currentUserId } = await this.state('user');
    return users[currentUserId] ?? null;
  }

  signingIn = () => this.state('tmpUser.user');

  codeTo = async (address: string): Promise<string> =>
    (await this.control.get(`codes?to=${encodeURIComponent(address)}`)).code;

  /** Signs in to the contest with a code by e-mail. */
  async signsIn(email: string): Promise<void> {
    const secret = await this.does('LoginEmail', email);
    await this.does('validateEmail', email, await this.codeTo(email), secret);
    await this.does('requestPalvoProfile');
    await this.does('login', await this.signingIn());
  }

  /** Signs in as one of the viewers that the local backend begins with. */
  signsInAs = (userId: string) => this.signsIn(emailOf(userId));

  /** Changes the contest's state, and lets the app read it now instead of at its next poll. */
  async directs(c: object): Promise<void> {
    await this.control.post('state', { c });
    // If a poll from before the change is still under way, the first try returns false.
    await expect.poll(() => this.does('STATIC_getState')).toBeTruthy();
  }

  loaderGoes = () => expect.poll(() => this.state('life.loader')).toBe(false);

  /** Starts the app again with its stored state. */
  async restarts(): Promise<void> {
    await isKept(this.page);
    await this.page.reload();
    await isReady(this.page);
  }

  /** The calls since this function was last called. Returns only those whose names fit. */
  async calls(names = /./): Promise<LoggedCall[]> {
    const log = await this.control.log(this.seen);
    this.seen = log.at(-1)?.seq ?? this.seen;
    return log.filter((call) => names.test(nameOf(call)));
  }

  callNames = async (names?: RegExp) => (await this.calls(names)).map(nameOf);

  /** Waits until the app has fetched everything that it needs after a start or a login. */
  async settles(): Promise<void> {
    do await rests(this.page, 700);
    while ((await this.calls(/^(?!GET .static)/)).length);
  }
}
