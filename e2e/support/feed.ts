/*
 * Drives the start page for tests from two sides, the browser and the local backend. The `reads`
 * fixture signs a viewer in and hands the test a `Reader`. That object finds posts and buttons in
 * the page, while its orders to publish a post or change the contest go through the person's
 * `Control`. What the app has sent is read back from the backend's call log, which also tells
 * `reads` when the subscription runs.
 */
import type { Locator, Page } from '@playwright/test';

import { expect, test as base } from './app';
import { nameOf, type Person } from './person';

export const startPageStands = (page: Page) =>
  expect(page.getByRole('heading', { name: 'Kvintoflödet' })).toBeVisible();

/** Somebody at the start page. */
class Reader {
  constructor(readonly person: Person) {}

  get page() {
    return this.person.page;
  }

  post = (id: string) => this.page.getByTestId(`post-${id}`);
  button = (name: string | RegExp, within: Locator | Page = this.page) =>
    within.getByRole('button', { name, exact: true });
  go = (path: string) => this.page.evaluate((to) => window.app.navigate(to), path);
  isAt = (path: string) =>
    expect.poll(() => this.page.evaluate(() => window.app.path())).toBe(path);

  /** Scrolls from the top until a post stands in the middle of the screen. */
  async finds(id: string): Promise<Locator> {
    const post = this.post(id);
    const list = this.page.getByTestId('posts').locator('> div').first();
    if (!(await post.count())) await list.evaluate((element) => element.scrollTo(0, 0));
    await expect(async () => {
      // A post that isn't in the page yet can't be scrolled to, so each try moves the list 500
      // pixels further down until it is.
      if (!(await post.count())) await list.evaluate((element) => element.scrollBy(0, 500));
      await post.evaluate((element) => element.scrollIntoView({ block: 'center' }), null, {
        timeout: 250,
      });
      await expect(post).toBeInViewport({ ratio: 0.7, timeout: 1000 });
    }).toPass({ intervals: [0], timeout: 40_000 });
    return post;
  }

  /** The variables of every call of an operation so far; subscriptions count once they run. */
  async sent(operation: string): Promise<any[]> {
    // `nameOf` recognises only queries and mutations, so subscriptions are matched by their query
    // text instead.
    const calls = await this.person.control.log(0, /graphql/);
    const isIt = calls.filter((call) =>
      call.method === 'SUBSCRIBE'
        ? call.status === 200 && call.body.query.includes(` ${operation}`)
        : nameOf(call) === operation,
    );
    return isIt.map(({ body }) => body.variables);
  }

  hasSent = (operation: string, times: number) =>
    expect.poll(async () => (await this.sent(operation)).length).toBe(times);

  publishes(id: string, content: unknown, fields: object = {}) {
    const post = {
      type: 'BRAKKO_NEWS',
      userId: 'editors',
      program: 'kv',
      createdAt: new Date().toISOString(),
    };
    // `fields` comes last, so it can replace any default, even `id` or `content`.
    const payload = {
      ...post,
      id,
      content: typeof content === 'string' ? content : JSON.stringify(content),
      ...fields,
    };
    return this.person.control.post('event', { field: 'onCreateGlobalPost', payload });
  }

  /** Changes the contest's state, and spares the app the wait for its next poll. */
  async sees(state: object) {
    const { control } = this.person;
    await control.post('state', { c: state });
    // Read after the order above, so that the file has the new state.
    const file = await (await fetch(`${control.address}/static/state`)).json();
    await this.person.dispatch('getStateSuccess', file);
  }
}

/** Signs in with the show held, and waits until the start page listens. */
export const test = base.extend<{ reads: (userId?: string, state?: object) => Promise<Reader> }>({
  reads: ({ person }, use) =>
    use(async (userId = 'lo', state = {}) => {
      const reader = new Reader(person);
      await reader.sees({ o: 301, ...state });
      // The log keeps earlier sign-ins. If it already holds one subscription, the poll below waits
      // for a second instead of passing at once.
      const before = (await reader.sent('OnCreateUserFeedPost')).length;
      await person.signsIn(`${userId}@kvintora.example`);
      await reader.go('/feed/init');
      await expect(reader.post('welcome')).toBeAttached();
      await expect
        .poll(async () => (await reader.sent('OnCreateUserFeedPost')).length)
        .toBeGreaterThan(before);
      return reader;
    }),
});

export { expect };
