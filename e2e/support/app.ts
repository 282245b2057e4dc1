import { test as base, expect, type Page } from '@playwright/test';

import { WEB_FOLDER } from '../../scripts/exportApp';
import { startBackend } from '../../server/start';
import { isKept } from './isKept';
import { Person } from './person';

/** What the app offers at `window.app`, as far as tests use it. */
export interface AppHandle {
  store: {
    getState(): any;
    dispatch(action: object): any;
    subscribe(listener: () => void): () => void;
  };
  navigate(path: string): void;
  /** Where the app is. */
  path(): string;
  openLink(address: string): void;
  device: any;
  actions: any;
  services: any;
}

declare global {
  interface Window {
    app: AppHandle;
  }
}

export interface LoggedCall {
  seq: number;
  method: string;
  path: string;
  user: string | null;
  status: number;
  body: any;
}

/** The director's side of the local backend. */
export class Control {
  constructor(readonly address: string) {}

  async post(order: string, body: object = {}): Promise<any> {
    const response = await fetch(`${this.address}/control/${order}`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(body),
    });
    const answer = await response.json();
    if (!response.ok) throw new Error(`/control/${order}: ${JSON.stringify(answer)}`);
    return answer;
  }

  async get(question: string): Promise<any> {
    const response = await fetch(`${this.address}/control/${question}`);
    const answer = await response.json();
    if (!response.ok) throw new Error(`/control/${question}: ${JSON.stringify(answer)}`);
    return answer;
  }

  /** The calls since a moment; with a pattern, only those whose method and path it fits. */
  async log(since = 0, pattern = /./): Promise<LoggedCall[]> {
    const calls: LoggedCall[] = await this.get(`log?since=${since}`);
    return calls.filter(({ method, path }) => pattern.test(`${method} ${path}`));
  }
}

interface Fixtures {
  control: Control;
  /** Stores a viewer in the open page, as a sign-in would; answers the tokens. */
  signIn: (userId?: string) => Promise<any>;
  /** Opens the app, again if need be, and waits until its handle is there. */
  open: (path?: string) => Promise<Page>;
  /** Somebody who has just opened the app, without its start-up's waits. */
  person: Person;
}

/** Each worker has a backend of its own, and each test finds it as seeded. */
export const test = base.extend<Fixtures, { backend: string }>({
  backend: [
    // eslint-disable-next-line no-empty-pattern
    async ({}, use) => {
      const { address, close } = await startBackend({ port: 0, page: WEB_FOLDER });
      await use(address);
      await close();
    },
    { scope: 'worker' },
  ],
  baseURL: ({ backend }, use) => use(backend),
  control: async ({ backend }, use) => {
    const control = new Control(backend);
    await control.post('reset');
    await use(control);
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
    await page.waitForFunction(() => window.app.store.getState().life.appReady);
    await use(new Person(page, control));
  },
});

export { expect };
