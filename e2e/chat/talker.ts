import type { Locator, Page } from '@playwright/test';

import { expect, test as base } from '../support/app';
import { button, typeInto } from '../support/hands';
import { Person } from '../support/person';

export const NEWEST = 'Vem tar med chips?';

/** Somebody in a group's chat. */
export class Talker {
  readonly page: Page;
  readonly field: Locator;
  readonly sendButton: Locator;
  readonly list: Locator;
  readonly picker: Locator;

  constructor(readonly person: Person) {
    this.page = person.page;
    this.field = this.page.getByRole('textbox', { name: 'Skriv meddelande' });
    this.sendButton = button(this.page, 'Skicka');
    this.list = this.page.getByTestId('message-list');
    this.picker = this.page.getByTestId('reaction-drawer');
  }

  bubble = (text: string) => this.page.getByTestId('bubble').filter({ hasText: text });
  message = (text: string) => this.page.getByTestId('message').filter({ hasText: text });
  sees = (text: string) => expect(this.bubble(text)).toBeInViewport();
  tab = (name: string) => this.page.getByRole('tab', { name }).click();
  go = (path: string) => this.page.evaluate((to) => window.app.navigate(to), path);
  held = async (): Promise<any[]> => this.person.state('chat.chats.soffan.messages');

  async opens(groupId = 'soffan', newest = NEWEST) {
    await this.go(`/groups/${groupId}/isChat`);
    await this.sees(newest);
  }

  async sends(text: string) {
    await typeInto(this.field, text);
    await this.sendButton.click();
  }

  scrollsBy = (pixels: number) =>
    this.list
      .locator('> div')
      .first()
      .evaluate((element, by) => element.scrollBy(0, by), pixels);

  scrollsUpTo = (target: Locator) =>
    expect(async () => {
      await this.scrollsBy(-250);
      await expect(target).toBeInViewport({ ratio: 1, timeout: 300 });
    }).toPass({ intervals: [0], timeout: 60_000 });

  /** Where something stands once it has stopped moving. */
  async topOf(target: Locator): Promise<number> {
    const top = async () => Math.round((await target.boundingBox())!.y);
    for (;;) {
      const before = await top();
      await this.page.waitForTimeout(300);
      if (before === (await top())) return before;
    }
  }

  /** The variables of every call of an operation so far. */
  async sent(operation: string): Promise<any[]> {
    const calls = await this.person.control.log(0, /graphql/);
    return calls
      .filter(({ body }) => body?.query?.includes(` ${operation}(`))
      .map(({ body }) => body.variables);
  }

  hasSent = (operation: string, times: number) =>
    expect.poll(async () => (await this.sent(operation)).length).toBe(times);
}

interface Fixtures {
  /** Signed in, with the show held and no trophy left to win. */
  lo: Talker;
  /** Somebody else, in a browser of their own. */
  other: (userId: string) => Promise<Talker>;
  /** Vera writes in the sofa's chat, unless more is said. */
  write: (content: string, more?: object) => Promise<unknown>;
  fail: (field: string, how: object) => Promise<unknown>;
}

export async function signedIn(person: Person, userId: string, trophies: 'all' | number[] = 'all') {
  await person.control.post('state', { c: {} });
  await person.control.post('user', { userId, trophies });
  await person.signsIn(`${userId}@kvintora.example`);
  await expect.poll(() => person.state('group.groups')).toBeTruthy();
  return new Talker(person);
}

export const test = base.extend<Fixtures>({
  lo: async ({ person }, use) => use(await signedIn(person, 'lo')),
  async other({ browser, control }, use) {
    const pages: Page[] = [];
    await use(async (userId) => {
      const page = await browser.newPage();
      pages.push(page);
      await page.goto('/?waits=0');
      await page.waitForFunction(() => window.app?.store.getState().life.appReady);
      return signedIn(new Person(page, control), userId);
    });
    await Promise.all(pages.map((page) => page.close()));
  },
  write: ({ control }, use) =>
    use((content, more) =>
      control.post('event', {
        field: 'onCreateMessage',
        payload: { groupId: 'soffan', memberId: 'vera', content, ...more },
      }),
    ),
  fail: ({ control }, use) =>
    use((field, how) => control.post('fail', { path: '/graphql', field, ...how })),
});

export { expect };
