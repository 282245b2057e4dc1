/*
 * Gives feed tests a signed-in person on the start page, with steps for finding posts and for
 * changing what the app is told. `reads` sets the contest's state, signs in and returns a
 * `Reader`; its `publishes` sends a post as an event, while `sees` also puts a new state into the
 * app's store.
 */
import type { Locator, Page } from '@playwright/test';

import { expect, test as base } from '../support/app';
import { Steps } from '../support/steps';

export const startPageStands = (page: Page) =>
  expect(page.getByRole('heading', { name: 'Kvintoflödet' })).toBeVisible();

class Reader extends Steps {
  post = (id: string) => this.page.getByTestId(`post-${id}`);

  /** Scrolls from the top until a post is in the middle of the screen. */
  async finds(id: string): Promise<Locator> {
    const post = this.post(id);
    const list = this.page.getByTestId('posts').locator('> div').first();
    if (!(await post.count())) await list.evaluate((element) => element.scrollTo(0, 0));
    // A post may enter the page only as the list nears it, so each try moves down by 500 until it
    // is there. The short timeout lets the next try begin soon if the post vanishes again.
    await expect(async () => {
      if (!(await post.count())) await list.evaluate((element) => element.scrollBy(0, 500));
      await post.evaluate((element) => element.scrollIntoView({ block: 'center' }), null, {
        timeout: 250,
      });
      await expect(post).toBeInViewport({ ratio: 0.7, timeout: 1000 });
    }).toPass({ intervals: [0], timeout: 40_000 });
    return post;
  }

  publishes(id: string, content: unknown, fields: object = {}) {
    const post = {
      type: 'BRAKKO_NEWS',
      userId: 'editors',
      program: 'kv',
      createdAt: new Date().toISOString(),
    };
    // `fields` comes last and so can replace the defaults, `id` and `content`.
    const payload = {
      ...post,
      id,
      content: typeof content === 'string' ? content : JSON.stringify(content),
      ...fields,
    };
    return this.person.control.post('event', { field: 'onCreateGlobalPost', payload });
  }

  /** Changes the contest's state, and lets the app read it at once. */
  async sees(state: object) {
    const { control } = this.person;
    await control.post('state', { c: state });
    // The app gets the published file, not the bare `state`.
    const file = await control.published('state');
    await this.person.dispatch('getStateSuccess', file);
  }
}

/** Stops the show, signs in, and waits until the start page listens to events. */
export const test = base.extend<{ reads: (userId?: string, state?: object) => Promise<Reader> }>({
  reads: ({ person }, use) =>
    use(async (userId = 'lo', state = {}) => {
      const reader = new Reader(person);
      await reader.sees({ o: 301, ...state });
      // Counted before signing in, so that an older subscription isn't taken for the new one.
      // Events published before that one begins could be lost.
      const before = (await reader.sent('OnCreateUserFeedPost')).length;
      await person.signsInAs(userId);
      await reader.goesTo('/feed/init');
      await expect(reader.post('welcome')).toBeAttached();
      await expect
        .poll(async () => (await reader.sent('OnCreateUserFeedPost')).length)
        .toBeGreaterThan(before);
      return reader;
    }),
});

export { expect };
