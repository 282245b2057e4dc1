/*
 * Gives the chat tests a signed-in user with the chat's controls at hand, and fixtures that act
 * from outside her page. `signedIn` prepares the account, signs in and waits for the groups before
 * it hands out a `Talker`, so a test starts with them loaded. `write` and `fail` post to `control`
 * instead of using the page.
 */
import type { Locator } from '@playwright/test';

import { expect, test as base } from '../support/app';
import { tab } from '../support/eyes';
import { button, typeInto } from '../support/hands';
import type { Person } from '../support/person';
import { Steps } from '../support/steps';

/**
 * `opens` waits for this text by default, so it has to be in view when `soffan` opens.
 */
export const NEWEST = 'Vem tar med chips?';

export class Talker extends Steps {
  readonly field: Locator;
  readonly sendButton: Locator;
  readonly list: Locator;
  readonly picker: Locator;

  constructor(person: Person) {
    super(person);
    this.field = this.page.getByRole('textbox', { name: 'Skriv meddelande' });
    this.sendButton = button(this.page, 'Skicka');
    this.list = this.page.getByTestId('message-list');
    this.picker = this.page.getByTestId('reaction-drawer');
  }

  /**
   * `hasText` finds parts of a text and ignores case, so "wwww" finds a bubble of 500 letters. A
   * short text can match several bubbles, and then `sees` fails.
   */
  bubble = (text: string) => this.page.getByTestId('bubble').filter({ hasText: text });
  message = (text: string) => this.page.getByTestId('message').filter({ hasText: text });
  sees = (text: string) => expect(this.bubble(text)).toBeInViewport();
  tab = (name: string) => tab(this.page, name).click();
  /**
   * Reads `soffan`, whichever chat is open.
   */
  held = async (): Promise<any[]> => this.person.state('chat.chats.soffan.messages');

  async opens(groupId = 'soffan', newest = NEWEST) {
    await this.goesTo(`/groups/${groupId}/isChat`);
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

  /**
   * Goes up in small steps and looks for up to 300 ms after each, which gives older pages time to
   * load on the way.
   */
  scrollsUpTo = (target: Locator) =>
    expect(async () => {
      await this.scrollsBy(-250);
      await expect(target).toBeInViewport({ ratio: 1, timeout: 300 });
    }).toPass({ intervals: [0], timeout: 60_000 });
}

interface Fixtures {
  /** Lo, who is signed in. The show stands still, and every trophy is won. */
  lo: Talker;
  /** Somebody else, in another browser. */
  other: (userId: string) => Promise<Talker>;
  /** Vera writes in the chat of Soffgruppen, unless `more` says otherwise. */
  write: (content: string, more?: object) => Promise<unknown>;
  /**
   * Makes calls of a GraphQL field go wrong as `how` says, for example late with `{ delayMs: 4000
   * }`.
   */
  fail: (field: string, how: object) => Promise<unknown>;
}

export async function signedIn(person: Person, userId: string, trophies: 'all' | number[] = 'all') {
  await person.control.holdShow();
  await person.control.post('user', { userId, trophies });
  await person.signsInAs(userId);
  await expect.poll(() => person.state('group.groups')).toBeTruthy();
  return new Talker(person);
}

export const test = base.extend<Fixtures>({
  lo: async ({ person }, use) => use(await signedIn(person, 'lo')),
  other: ({ newDevice }, use) => use(async (userId) => signedIn(await newDevice(), userId)),
  // `more` is spread last, so it can replace the group, the member or the content.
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
