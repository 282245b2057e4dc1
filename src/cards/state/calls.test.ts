/*
 * Apart from two tables for plain functions, these tests run the card thunks against fake services
 * and check what ends up in the store, above all when answers fail, get lost or overlap. `start`
 * sets the answers, stores the card info and signs in a viewer. The list it returns fills with the
 * requests, so a test can count them or read their bodies. A test then fills the store through
 * actions where needed, dispatches a thunk and reads `cards()`.
 */
import { waitFor } from '@testing-library/react-native';

import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { BrokenLine } from '@/app/testing/phone/calls';
import { phoneRests } from '@/app/testing/phone/phone';
import { heldBack, PATIENCE, until } from '@/app/testing/waiting';
import { noteReconnection, onReconnection } from '@/core/life/reconnections';
import { resetAll, type Thunk } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import { range } from '@/core/values/numbers';
import { clearAllNewCard, onGetAlbums, onGetUserCards, transferring } from './cardActions';
import { fileEnding } from './cardsApi';
import { getVersions, outdatedIn } from './getCatalogue';
import { getSelectedUserCards, getUserCards, getUserCardsCount } from './getCollection';
import { getNewCard } from './getNewCard';
import { recycleCard } from './moveCopies';

/**
 * Reads the state anew at each call, so call it after the dispatch and don't keep the result.
 */
const cards = () => globalStore.getState().rezeduzi3;
/**
 * Only card 1 is described. A test that needs a card without info uses card 2 and lets the call
 * for its info fail.
 */
const cardInfo = { 1: { id: '1', cardNumber: 1 } };

/**
 * The viewer's id, `lo`, is the key under which the tests find the collection and the timers.
 */
function start(answer: Parameters<typeof startFakeServices>[0]) {
  const sent = startFakeServices(answer, { rezeduzi3: { cardInfo } });
  signIn('lo');
  return sent;
}

// `staging` and `alpha` are translated by a table, while `beta` isn't in it and stands for itself.
// So `staging` and `beta` read the same files.
test.each([
  ['live', '.json'],
  ['staging', '.beta.json'],
  ['alpha', '.dev.json'],
  ['beta', '.beta.json'],
])('the files of "%s" end in %s', (environment, ending) => {
  expect(fileEnding(environment)).toBe(ending);
});

// The rows lie on both sides of two limits. 14 is half of 28, so one more switches to the whole
// file. For 60 cards half would be 30, but the switch already comes after 25.
test.each([
  [28, 14, 'ids'],
  [28, 15, 'file'],
  [60, 25, 'ids'],
  [60, 26, 'file'],
])('of %i cards, %i outdated go by %s', (all, outdated, way) => {
  const ids = range(1, all).map(String);
  // As texts, '10' sorts before '9'. Comparing the order of the texts would miss these outdated
  // cards.
  const listed = Object.fromEntries(ids.map((id, at) => [id, at < outdated ? '10' : '9']));
  const stored = Object.fromEntries(ids.map((id) => [id, { id, cardNumber: 1, version: '9' }]));
  expect(outdatedIn([{ id: 7, cards: listed }], stored)).toEqual(
    way === 'ids' ? { albums: [], ids: ids.slice(0, outdated) } : { albums: [7], ids: [] },
  );
});

// `next` comes in seconds and is stored in milliseconds, so 9 becomes 9000. It is stored only when
// the service gives null. With an empty list, or with cards whose info can't be loaded, no time is
// stored for the album.
test.each([
  ['null', null, { 5: 9000 }],
  ['an empty list', [], undefined],
  ['cards that can’t be described', ['2:0'], undefined],
])('the next time after a fetch that gives %s', async (_, given, timers) => {
  start(({ url }) =>
    url.endsWith('/get') ? { body: { data: { cards: given, next: 9 } } } : { status: 500 },
  );
  await globalStore.dispatch(getNewCard(5));
  expect(cards().cardTimer?.lo).toEqual(timers);
  expect([cards().collected, globalStore.getState().life.newHofCard]).toEqual([undefined, null]);
});

test.each([
  ['they come later', { cards: [], next: 1_800_000_090 }, 'Du kan hämta nästa kort om 00:01:30'],
  ['nobody knows why', { cards: [] }, 'Något gick fel. Försök igen.'],
  ['the button gives way to the time', { cards: null, next: 1_800_000_090 }, undefined],
])('whoever gets no cards is told: %s', async (_, data, told) => {
  // The clock stands at 1,800,000,000 seconds, so a `next` of 1,800,000,090 is 90 seconds away,
  // which the prompt shows as 00:01:30.
  jest.spyOn(Date, 'now').mockReturnValue(1_800_000_000_000);
  start(() => ({ body: { data } }));
  await globalStore.dispatch(getNewCard(5));
  expect(globalStore.getState().life.prompt?.mess).toBe(told);
  jest.restoreAllMocks();
});

test.each([false, true])(
  'cards whose answer is lost are new at the next try, if their numbers came between: %s',
  async (areCounted) => {
    let fetches = 0;
    start(({ url }) => {
      if (url.endsWith('/usercardscount'))
        return { body: { data: { cards: [{ i: '1', u: 2, c: 3 }] } } };
      if (url.endsWith('/userselectedcards'))
        return { body: { data: [{ i: '1', u: 2, sn: [44] }] } };
      // Only the first fetch breaks off. Later ones say that it is too early, as if the service
      // had already handed out the cards.
      fetches += 1;
      return fetches === 1 ? new BrokenLine() : { body: { data: { cards: null, next: 9 } } };
    });
    globalStore.dispatch(onGetAlbums({ albums: [{ id: 5, cards: { 1: 1 } }] }));
    // The viewer starts with one unnumbered copy and a known, empty list of serial numbers.
    globalStore.dispatch(onGetUserCards('lo', [{ i: '1', u: 1, sn: [] }]));
    await expect(globalStore.dispatch(getNewCard(5))).rejects.toBeDefined();
    // This already raises the stored total to 3 before the second try. The new copies must still
    // be found, so the comparison has to be with what the viewer held before the lost fetch.
    if (areCounted) await globalStore.dispatch(getUserCardsCount());
    await globalStore.dispatch(getNewCard(5));
    // The service now reports two unnumbered copies and number 44, three in all. One was held
    // before, so two are new: `1:44` and the unnumbered `1:0`. The card itself was owned already,
    // hence `isNew` is false.
    expect(globalStore.getState().life.newHofCard).toEqual(['1:44', '1:0']);
    expect(cards().collected?.lo[1]).toMatchObject({ total: 3, sn: [44], isNew: false });
    expect(cards().cardTimer?.lo).toEqual({ 5: 9000 });
    // Once the cards have been shown, the next fetch doesn't bring them again.
    globalStore.dispatch(clearAllNewCard());
    await globalStore.dispatch(getNewCard(5));
    expect(globalStore.getState().life.newHofCard).toEqual([]);
  },
);

test('the new cards of two albums are all shown', async () => {
  start(({ body }) => {
    const { album } = body as { album?: number };
    return { body: { data: { cards: [`1:${album}`], next: 9 } } };
  });
  // Both fetches run at once, and the second answer must add to the waiting cards instead of
  // replacing them. The result is sorted because either answer may come first.
  await Promise.all([5, 7].map((album) => globalStore.dispatch(getNewCard(album))));
  expect(globalStore.getState().life.newHofCard?.sort()).toEqual(['1:5', '1:7']);
});

const KEPT = [{ i: '2', u: 1 }];

// What may be dropped depends on what was asked. The calls for everything leave only card 2. Album
// 5 lists cards 1 and 2, so its answer says nothing about card 3, which stays. The last row asks
// for card 1 alone, so only that one goes.
test.each<[string, () => Thunk<Promise<unknown>>, object, string[]]>([
  ['all cards', getUserCards, { data: KEPT }, ['2']],
  ['all numbers', getUserCardsCount, { data: { cards: [{ i: '2', u: 1, c: 1 }] } }, ['2']],
  ['an album', () => getSelectedUserCards({ album: 5 }), { data: KEPT }, ['2', '3']],
  ['one card', () => getSelectedUserCards([{ cardId: 1 }]), { data: [] }, ['2', '3']],
])('a card that is missing among %s is gone', async (_, ask, body, left) => {
  start(() => ({ body }));
  globalStore.dispatch(onGetAlbums({ albums: [{ id: 5, cards: { 1: 1, 2: 1 } }] }));
  const held = ['1', '2', '3'].map((i) => ({ i, u: 1 }));
  globalStore.dispatch(onGetUserCards('lo', held));
  await globalStore.dispatch(ask());
  expect(Object.keys(cards().collected?.lo ?? {})).toEqual(left);
});

test('a card that is fetched before the numbers have come isn’t called new if it is owned', async () => {
  start(({ url }) => {
    const owned = { data: { cards: [{ i: '1', u: 1, c: 1 }] } };
    return { body: url.endsWith('/get') ? { data: { cards: ['1:0'] } } : owned };
  });
  await globalStore.dispatch(getNewCard(5));
  // One owned copy plus the fetched one make 2. The total would be 1 if the numbers had replaced
  // the fetched card instead of coming before it.
  expect(cards().collected?.lo[1]).toMatchObject({ total: 2, isNew: false });
});

test.each([
  ['a failure', { status: 500 }],
  ['an answer that broke off', { body: '' }],
  ['the page of a hotel’s network', { body: '<html>' }],
])('after %s, the open cards ask for their numbers again', async (_, given) => {
  // The listed functions stay real, so promises and answers can proceed while the test moves the
  // timers by hand.
  jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });
  // Failures in earlier tests have left a pause before the next try. End it.
  noteReconnection();
  await jest.advanceTimersByTimeAsync(0);
  // `sent` is read only when a request arrives, after it has been assigned. The request is already
  // in the list by then, so a length of 1 means the first call.
  const sent = start(() => (sent.length === 1 ? given : { body: { data: { cards: [] } } }));
  const read = () => void globalStore.dispatch(getUserCardsCount()).catch(() => {});
  const end = onReconnection(read, 'rezeduzi');
  // Set beforehand, so that the last check shows the good answer clearing it.
  globalStore.dispatch(transferring(true));
  read();
  await jest.advanceTimersByTimeAsync(60_000);
  // Ends the subscription, or reconnections in later tests would call `read` too.
  end();
  jest.useRealTimers();
  expect(sent).toHaveLength(2);
  expect(cards()).toMatchObject({ collected: { lo: {} }, transferring: false });
});

test('a fetched card isn’t called new while nobody knows the viewer’s cards', async () => {
  start(({ url }) =>
    url.endsWith('/get') ? { body: { data: { cards: ['1:0'] } } } : { status: 500 },
  );
  await globalStore.dispatch(getNewCard(5));
  // Without known cards there is nothing to compare with, so `isNew` stays false although the
  // total is only 1.
  expect(cards().collected?.lo[1]).toMatchObject({ total: 1, isNew: false });
});

test('counts that cross a fetch don’t make its card count twice', async () => {
  const { answer: held, release: arrive } = heldBack();
  const sent = start(async ({ url }) => {
    if (!url.endsWith('/get')) return { body: { data: { cards: [{ i: '1', u: 1, c: 1 }] } } };
    await held;
    return { body: { data: { cards: ['1:0'] } } };
  });
  // An empty collection is a known one, unlike a missing one, so the fetched card can count as new
  // here.
  globalStore.dispatch(onGetUserCards('lo', []));
  const both = [globalStore.dispatch(getNewCard(5)), globalStore.dispatch(getUserCardsCount())];
  await until(() => sent.length === 2);
  // Let the answer with the counts come first.
  await new Promise((resolve) => setTimeout(resolve, 50));
  arrive();
  await Promise.all(both);
  expect(cards().collected?.lo[1]).toMatchObject({ total: 1, isNew: true });
  // The early counts already contain the fetched card, and adding it again would give 2. The third
  // request reads the counts once more after the fetch and brings the total back to 1.
  expect(sent).toHaveLength(3);
});

test.each([
  ['the fetch', '/get', 5],
  ['the removal', '/recycle', 4],
])('a fetch and a removal that cross leave the right count when %s is late', async (_, late, u) => {
  const { answer: held, release: arrive } = heldBack();
  // `u` is how many copies are left after the removal. The service handles the late call first, and
  // only its answer comes last. So if the fetch is late, `u` already counts the fetched card.
  const answers: Record<string, object> = {
    '/get': { cards: ['1:0'] },
    '/recycle': { updatedCard: { i: '1', u, sn: [] } },
    '/usercardscount': { cards: [{ i: '1', u: 5, c: 5 }] },
  };
  start(async ({ url }) => {
    if (url.endsWith(late)) await held;
    return { body: { data: answers[url.slice(url.lastIndexOf('/'))] } };
  });
  globalStore.dispatch(onGetUserCards('lo', [{ i: '1', u: 5, sn: [] }]));
  const both = [globalStore.dispatch(getNewCard(5)), globalStore.dispatch(recycleCard('1', 1))];
  // Lets the call that isn't held back finish first, then releases the late one.
  await Promise.race(both);
  arrive();
  await Promise.all(both);
  // Five copies, one fetched and one removed, leave 5. A late fetch would add its card to a row
  // that already counts it and give 6; a late removal would overwrite the fetched card and give 4.
  // The recount that corrects this isn't part of `both`, so the test has to wait for it.
  await waitFor(
    () => expect(cards().collected?.lo[1]).toMatchObject({ total: 5, unNumbered: 5 }),
    PATIENCE,
  );
});

test('a transfer is asked about once in five seconds, until its viewer signs out', async () => {
  jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });
  const sent = start(() => ({ body: { transferring: true } }));
  for (let opening = 0; opening < 3; opening++) await globalStore.dispatch(getUserCardsCount());
  await jest.advanceTimersByTimeAsync(10_500);
  // Three openings send three calls. They share one timer, which adds calls after 5 and 10
  // seconds, so there are 5 and not 9.
  expect(sent).toHaveLength(5);
  globalStore.dispatch(resetAll());
  signIn('vera');
  await jest.advanceTimersByTimeAsync(10_500);
  expect([sent.length, cards().transferring]).toEqual([5, false]);
  jest.useRealTimers();
});

test('a cover that doesn’t come keeps no card back', async () => {
  jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });
  const album = { id: 5, cover: 'https://rezeduzi.example/5.jpg', cards: { 1: 1 } };
  const sent = start(({ url }) => {
    if (url === album.cover) return new Promise(() => {});
    return { body: url.includes('albums') ? { albums: [album] } : {} };
  });
  const opening = globalStore.dispatch(getVersions());
  // Wait until the cover has been requested before moving the timers. Its answer never comes, so
  // only a time limit can let `opening` end.
  while (!sent.some(({ url }) => url === album.cover)) await phoneRests();
  await jest.advanceTimersByTimeAsync(10_000);
  jest.useRealTimers();
  await opening;
  expect(cards().albums).toMatchObject([album]);
});

test('cards are selected by either of their names', async () => {
  const sent = start(() => ({ body: { data: [] } }));
  await globalStore.dispatch(getSelectedUserCards({ cards: [{ cardId: 5 }, { card: 7 }] }));
  // The caller may write `card` or `cardId`, but the service gets `cardId` for both.
  expect(JSON.parse(String(sent[0].body))).toEqual([{ cardId: 5 }, { cardId: 7 }]);
});
