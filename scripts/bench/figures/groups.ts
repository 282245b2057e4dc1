/*
 * Measures what groups cost the app: commits for unread messages and idle time, requests for a
 * group opened again, and icons that are mounted or fetched. Unread messages are sent as events
 * through the control, so they reach the app as if from the backend. Figures about the picker
 * separate the way to it from the press that opens it.
 */
import type { Figure } from '../figure';
import { seconds, type WatchedPage } from '../watchedPage';

const ICON_PICTURE = /icon-\d+/;

async function opensPicker(watched: WatchedPage) {
  await watched.signedIn('/groups/details');
  // The press is returned and not yet made, so that the caller can begin to count before the
  // picker opens.
  return () => watched.press('Välj ikon');
}

export const figures: Figure[] = [
  {
    name: 'Commits for one unread message',
    most: 1,
    async measure(watched) {
      await watched.signedIn('/feed/init');
      const payload = { userId: 'lo', groupId: '7', count: 3 };
      return watched.commits(() =>
        watched.control.post('event', { field: 'onUserUnreadMessages', payload }).then(seconds(1)),
      );
    },
  },
  {
    name: 'Commits for an idle tick and an unchanged poll, with a group’s start open',
    most: 0,
    async measure(watched) {
      await watched.signedIn('/groups/soffan');
      return watched.commits(seconds(11));
    },
  },
  {
    name: 'Commits in a group’s screen for an unread message of another',
    most: 0,
    async measure(watched) {
      await watched.signedIn('/groups/soffan');
      // The message is for koren while soffan is open, and commits outside the group's screen are
      // left out.
      const payload = { userId: 'lo', groupId: 'koren', count: 3 };
      return watched.commits(
        () =>
          watched.control
            .post('event', { field: 'onUserUnreadMessages', payload })
            .then(seconds(1)),
        watched.page.getByTestId('group-screen'),
      );
    },
  },
  {
    name: 'Requests for opening a group a second time',
    most: 5,
    async measure(watched) {
      await watched.signedIn('/groups/soffan');
      // Leaving for another route first makes the next navigation a second opening, in an app that
      // has already loaded the group once.
      await watched.navigate('/groups/nowhere');
      return watched.requests(/graphql|\/groups\/watch|\/friends|\/palvo/, () =>
        watched.navigate('/groups/soffan'),
      );
    },
  },
  {
    name: 'Icons mounted in the open picker',
    most: 60,
    // The argument is awaited before the call, so the sign-in is over when the counting starts.
    measure: async (watched) =>
      watched.mostMounted('[data-testid=icons] [role=radio]', await opensPicker(watched)),
  },
  {
    name: 'Pictures fetched by the open picker',
    most: 60,
    measure: async (watched) => watched.requests(ICON_PICTURE, await opensPicker(watched)),
  },
  {
    name: 'Pictures of groups fetched before one is shown',
    most: 0,
    // Signed in as Otto, because Lo has a running party, and its card on the start page shows a
    // group's picture.
    measure: (watched) =>
      watched.requests(ICON_PICTURE, () => watched.signedIn('/groups/nowhere', 'otto')),
  },
];
