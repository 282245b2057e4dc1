/*
 * Measures a chat that holds 2,000 messages. `longChat` signs in to it, waits for its first
 * messages, fills the store up with made-up older ones and lets the page settle. Each figure
 * starts from there and passes one action to a counter.
 */
import type { Figure } from '../figure';
import { seconds, type WatchedPage } from '../watchedPage';

const ROW = '[data-testid=message]';
const LOADED = 2000;

const writes = ({ control }: WatchedPage, memberId: string, content: string) =>
  control.post('event', {
    field: 'onCreateMessage',
    payload: { groupId: 'soffan', memberId, content },
  });

/** The chat of Soffgruppen, with many older messages on its last page. */
async function longChat(watched: WatchedPage) {
  await watched.control.post('user', { userId: 'lo', trophies: 'all' });
  await watched.signedIn('/groups/soffan/isChat');
  await watched.page.getByText('Vem tar med chips?').waitFor();
  const { messages, nextToken } = await watched.page.evaluate(
    () => window.app.store.getState().chat.chats.soffan,
  );
  // If 20 messages are loaded, 1,980 are made. They lie ten minutes apart, the first 20,000
  // minutes before `messages[0]` and the last 210 minutes before it, so their order in the array
  // is that of time. The texts differ in length, so that the rows can differ in height.
  const items = Array.from({ length: LOADED - messages.length }, (_, n) => ({
    id: `old-${n}`,
    memberId: ['lo', 'vera', 'vera', 'otto'][n % 4],
    content: `Rad ${n}.${' Och en sak till.'.repeat(n % 5)}`,
    createdAt: new Date(Date.parse(messages[0].createdAt) - (LOADED - n) * 600_000).toISOString(),
    __typename: 'CHATMessage',
  }));
  // The page goes straight into the store, without a request, and hands back the token that was
  // there.
  const data = { groupId: 'soffan', token: nextToken, page: { items } };
  await watched.dispatch({ type: 'chatOlderPageEnded', data });
  await watched.atRest();
  return watched.page;
}

export const figures: Figure[] = [
  {
    name: 'Mounted messages of 2,000, to the oldest and back',
    most: 60,
    async measure(watched) {
      const page = await longChat(watched);
      const list = page.getByTestId('message-list').locator('> div').first();
      const scrollUntil = async (text: string, by: number) => {
        // A row that isn't mounted can't be found, so the list moves in steps until the text is
        // visible.
        while (!(await page.getByText(text).isVisible())) {
          await list.evaluate((element, pixels) => element.scrollBy(0, pixels), by);
          await seconds(0.05)();
        }
      };
      return watched.mostMounted(ROW, async () => {
        await scrollUntil('Rad 0.', -5000);
        await scrollUntil('Vem tar med chips?', 5000);
      });
    },
  },
  {
    name: 'Commits for a typed character',
    most: 1,
    async measure(watched) {
      const page = await longChat(watched);
      // The field is no longer empty when the counting starts, so what the first letter changes
      // stays out.
      await page.getByRole('textbox').pressSequentially('He');
      await watched.atRest();
      return watched.commits(() => page.keyboard.type('j').then(seconds(1)));
    },
  },
  {
    name: 'Commits in ten idle seconds in a chat',
    most: 0,
    async measure(watched) {
      const page = await longChat(watched);
      // Hide the small player above the chat, because it has figures of its own.
      await page.evaluate(() => {
        const { store, actions } = window.app;
        return store.dispatch(actions.updateProfile({ chatVideoVisible: false }));
      });
      await watched.atRest();
      return watched.commits(seconds(10));
    },
  },
  {
    name: 'Messages drawn for a new one',
    most: 1,
    async measure(watched) {
      const page = await longChat(watched);
      const work = () => writes(watched, 'vera', 'Jag!').then(() => watched.atRest());
      return (await watched.redraws(work, page.locator(ROW))).redrawn;
    },
  },
  {
    name: 'Messages drawn for a reaction',
    most: 1,
    async measure(watched) {
      const page = await longChat(watched);
      // A press held for 1.5 seconds, before the counting, brings up the reactions.
      await page.getByText('Vem tar med chips?').click({ delay: 1500 });
      await watched.atRest();
      return (await watched.redraws(() => watched.press('Arg'), page.locator(ROW))).redrawn;
    },
  },
];
