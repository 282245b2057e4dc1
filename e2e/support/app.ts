import { expect, test as base, type Page, type ViewportSize } from '@playwright/test';

import { WEB_FOLDER } from '../../scripts/exportApp';
import { startBackend } from '../../server/start';
import { Control } from './control';
import { readAsPeopleDo } from './eyes';
import { pressAsPeopleDo } from './hands';
import { isKept } from './isKept';
import { Person } from './person';
import { isReady } from './way';

/** `window.app`, as far as tests use it. */
export interface AppHandle {
  store: {
    getState(): any;
    dispatch(action: object): any;
    subscribe(listener: () => void): () => void;
  };
  navigate(path: string): void;
  path(): string;
  openLink(address: string): void;
  device: any;
  actions: any;
  services: any;
  migrate(record: unknown, version: number): unknown;
  videoListeners(): number;
  readSeasonFiles(file: unknown): unknown;
}

declare global {
  interface Window {
    app: AppHandle;
  }
}

interface Fixtures {
  control: Control;
  /** Stores a viewer in the open page, as a sign-in would. Returns the tokens. */
  signIn: (userId?: string) => Promise<any>;
  /** Opens the app, or opens it again, and waits for `window.app`. */
  open: (path?: string) => Promise<Page>;
  /** Somebody who has just opened the app. The pauses of the start-up are skipped. */
  person: Person;
  /** Opens the app with a viewer who has signed in before. */
  start: (userId?: string) => Promise<Page>;
  /** Somebody else, in another browser. */
  newDevice: (options?: { viewport: ViewportSize }) => Promise<Person>;
}

/** Each worker has its own backend, which is reset before each test. */
export const test = base.extend<Fixtures, { backend: string; hands: void }>({
  backend: [
    // eslint-disable-next-line no-empty-pattern
    async ({}, use) => {
      const { address, close } = await startBackend({ port: 0, page: WEB_FOLDER });
      await use(address);
      await close();
    },
    { scope: 'worker' },
  ],
  hands: [
    async ({ browser }, use) => {
      const page = await browser.newPage();
      pressAsPeopleDo(page);
      readAsPeopleDo(page);
      await page.close();
      await use();
    },
    { scope: 'worker', auto: true },
  ],
  baseURL: ({ backend }, use) => use(backend),
  control: async ({ backend }, use) => {
    const control = new Control(backend);
    await control.post('reset');
    await use(control);
    // Fail if the app has sent something that no service has agreed to.
    expect(await control.breaches()).toEqual([]);
  },
  signIn: ({ page, control }, use) =>
    use(async (userId = 'lo') => {
      const data = await control.post('user', { userId });
      await page.evaluate(
        (user) => window.app.store.dispatch({ type: 'userLoggedIn', data: user }),
        data,
      );
      await isKept(page);
      return data;
    }),
  open: async ({ page, control: _control }, use) => {
    const faults: Error[] = [];
    page.on('pageerror', (error) => faults.push(error));
    await use(async (path = '/?waits=0') => {
      if (page.url() !== 'about:blank') await isKept(page);
      await page.goto(path);
      await page.waitForFunction(() => !!window.app);
      return page;
    });
    expect(faults).toEqual([]);
  },
  person: async ({ open, control }, use) => {
    const page = await open();
    await isReady(page);
    await use(new Person(page, control));
  },
  start: ({ open, signIn }, use) =>
    use(async (userId) => {
      await isReady(await open());
      await signIn(userId);
      // Open the app again: at a start, it gets the rest of the viewer's record from the login.
      return open();
    }),
  newDevice: async ({ browser, control }, use) => {
    const pages: Page[] = [];
    const faults: Error[] = [];
    await use(async (options) => {
      const page = await browser.newPage(options);
      pages.push(page);
      page.on('pageerror', (error) => faults.push(error));
      await page.goto('/?waits=0');
      await isReady(page);
      return new Person(page, control);
    });
    await Promise.all(pages.map((page) => page.close()));
    expect(faults).toEqual([]);
  },
});

export { expect, type Control };
