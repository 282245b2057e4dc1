/*
 * Tests the card state from the bare reducer up to thunks that run against fake services. The
 * first tests fold actions over a state with `after` and look at one viewer's entry or at whether
 * the same state object comes back. Those in the middle put such a state under the root reducer
 * with `stateOf`, since the selectors need a signed-in viewer. The last one goes through the
 * global store, where the answers of the service decide what is stored.
 */
import { readSlice } from '@/app/store/readSlice';
import { rootReducer } from '@/app/store/rootReducer';
import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { stateAfter } from '@/app/testing/stateAfter';
import { newHofCard } from '@/core/life/lifeActions';
import type { Action } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import * as actions from './cardActions';
import { getUserCardsCount } from './getCollection';
import { getNewCard } from './getNewCard';
import type { CollectedCard } from './records';
import * as select from './selectors';
import { rezeduzi3Reducer, type CardsState } from './slice';

/**
 * Starts from exactly the given state, not from the initial one, so fields that a test leaves out
 * are really missing.
 */
const after = (state: CardsState, ...sent: Action[]) => sent.reduce(rezeduzi3Reducer, state);
const rows = (row: object) => actions.onGetUserCards('lo', [{ i: '12', ...row }]);
const counts = (row: object) => actions.onGetUserCardsCount('lo', [{ i: '12', ...row }]);
const fetched = (cards: string[], bonus?: string) => actions.newCard(cards, 1, 'lo', bonus);
/**
 * A null `sn` stands for copies without a serial number, and then `amount` tells how many of them
 * leave.
 */
const gift = (sn: number | null, amount = 1) =>
  actions.sharedCard({ userId: 'lo', card: '12', sn, amount, recipient: 'vera' });

/**
 * The total adds up from 1 copy without a serial number and the 2 serials 5 and 44.
 */
const held = { total: 3, unNumbered: 1, sn: [5, 44], isNew: true };
const made = { i: '12', id: '12', total: 2, unNumbered: 1, isNew: true };
const known = { isNew: false, isBonus: false };

// The columns are a name, the entry before, the action and the entry after. `undefined` before
// means that the viewer has no entry yet, and `undefined` after means that the entry is removed,
// not kept with a total of 0. Counts of 0 do keep it, and a card fetched for such an entry isn't
// new.
test.each<[string, CollectedCard | undefined, Action, object | undefined]>([
  ['an empty row', held, rows({ u: 0, sn: [] }), undefined],
  [
    'a row',
    held,
    rows({ u: 2, sn: [] }),
    { i: '12', total: 2, unNumbered: 2, sn: [], isNew: true },
  ],
  [
    'a row without serials',
    held,
    rows({ u: 2 }),
    { i: '12', total: 2, unNumbered: 2, sn: [], isNew: true },
  ],
  ['counts of 0', held, counts({ c: 0 }), { ...held, i: '12', total: 0, unNumbered: 0 }],
  ['a serial first', undefined, fetched(['12:44', '12:0']), { ...made, sn: [44], isBonus: false }],
  ['a serial last', undefined, fetched(['12:0', '12:44'], '12:0'), { ...made, isBonus: true }],
  ['a serial between', held, fetched(['12:9']), { ...held, ...known, total: 4, sn: [5, 9, 44] }],
  [
    'a card held once',
    { total: 0, unNumbered: 0 },
    fetched(['12:0']),
    { ...known, total: 1, unNumbered: 1 },
  ],
  ['a given serial', held, gift(44), { ...held, sn: [5] }],
  ['a given pile', { total: 3, unNumbered: 3 }, gift(null, 3), undefined],
])('the viewer’s entry after %s', (_, before, action, expected) => {
  const collected = { lo: { ...(before && { 12: before }) }, vera: { 12: held } };
  const state = after({ collected }, action);
  expect(state.collected?.lo[12]).toEqual(expected);
  // `toBe` asks for the same object: a change to one viewer's cards must not even copy another's.
  expect(state.collected?.vera).toBe(collected.vera);
});

/**
 * Albums 1 and 3 share their `updated`, so the higher id decides between them. Descriptions come
 * once as a list and once by id, with numbers as text, and card 13 gets none.
 */
const catalogue = [
  actions.onGetAlbums({
    version: 1,
    albums: [
      { id: 1, updated: 5, cards: { 10: 1, 11: 1, 12: 1, 13: 1 } },
      { id: 2, updated: 9, cards: {} },
      { id: 3, updated: 5, cards: {} },
    ],
  }),
  actions.onGetThemes({ version: 1, themes: [{ short: '_C:17' }] }),
  actions.onGetCardInfo([{ id: '10', cardNumber: '10' }]),
  actions.onGetCardInfo({ 11: { cardNumber: '002' }, 12: { cardNumber: '1' } }),
];

test('the catalogue is stored in order, and the same one again changes nothing', () => {
  const state = after({}, ...catalogue, actions.albumAnimated(3, 'lo'));
  expect(state.albums?.map(({ id }) => id)).toEqual([2, 3, 1]);
  expect(Object.keys(state.themes ?? {})).toEqual(['17']);
  // The album id comes as text this time, and still counts as the 3 that is stored.
  expect(after(state, ...catalogue, actions.albumAnimated('3', 'lo'))).toBe(state);
});

/**
 * Sends the actions through the root reducer, so that parts of the state outside this slice, such
 * as `life`, react too.
 */
function stateOf(rezeduzi3: CardsState, ...sent: Action[]) {
  const start = stateAfter();
  const user = { ...start.user, currentUserId: 'lo' };
  return sent.reduce(rootReducer, { ...start, user, rezeduzi3 });
}

test('opening the cards a second time changes nothing, so that nothing is written', () => {
  const opens = [
    actions.toggleUserLoading(true),
    actions.updateStreaks({ 3: 2 }, 'lo'),
    counts({ u: 1, c: 3 }),
    rows({ u: 1, sn: [5, 44] }),
  ];
  const opened = after({}, ...opens);
  expect(opened.collected?.lo[12]).toMatchObject({ total: 3 });
  // The counts say 3, and the row gives 1 + 2 = 3, so neither undoes the other in the second
  // round.
  expect(after(opened, ...opens)).toBe(opened);
});

test('a record that has nothing but its collection is kept, and serves', () => {
  const old = { collected: { lo: { 12: held } } };
  expect(readSlice('rezeduzi3', old)).toMatchObject(old);
  // A field of the wrong type makes the whole record unusable, whereas a missing one does no harm.
  expect(readSlice('rezeduzi3', { albums: 7 })).toBeUndefined();
  const state = stateOf(old);
  expect(select.getAlbumAndUserCards(state)).toEqual({});
  expect([select.streakOf(state, 1), select.nextFetchOf(state, 1)]).toEqual([0, 0]);
  const later = stateOf(old, actions.addStreak(1, 'lo', 2), actions.albumAnimated(1, 'lo'));
  expect([select.streakOf(later, 1), select.hasAnimated(later, 1)]).toEqual([2, true]);
});

test('an album has its described cards by number, and a total of 0 isn’t owned', () => {
  // Card 11 is listed in the album but not among the viewer's cards, as its total is 0. Card 13 is
  // held but not described, so it is in neither list.
  const collected = { lo: { 11: { ...held, total: 0 }, 12: held, 13: held } };
  const state = stateOf({ collected }, ...catalogue);
  const { albumCards, userCards } = select.getAlbumAndUserCards(state);
  // As text, '10' would sort before '2'. The order 1, 2, 10 shows that the numbers were converted.
  expect(albumCards?.[1].map(({ cardNumber }) => cardNumber)).toEqual([1, 2, 10]);
  expect(userCards?.[1].map(({ id }) => id)).toEqual(['12']);
  expect(select.makeGetUserCard()(state, '12')).toMatchObject({ count: 3, cardNumber: 1 });
});

test('fetched cards wait before trades, and one without a description stays as it came', () => {
  const trade = (id: number) => ({ id, cardId: '10:0', senderUserId: 'vera' });
  const state = stateOf(
    { collected: { lo: {} } },
    ...catalogue,
    fetched(['12:7', '99:0']),
    newHofCard(['12:7', '1:0', '99:0']),
    actions.clearNewCard('1'),
    actions.cardTrades([trade(1), trade(2)]),
    actions.removeTrade({ cards: [1, 8] }),
  );
  // Card 1 was cleared, and trade 1 was removed, while the unknown id 8 did nothing. Card 12 is
  // new because its stored entry says so, card 10 because the viewer has no entry for it.
  expect(select.getNewCards(state)).toMatchObject({
    cardQueue: 1,
    newCards: [
      { type: 'newCard', cardId: '12', sn: 7, isNew: true },
      { type: 'newCard', cardId: '99:0' },
      { type: 'trade', tradeId: 2, id: '10', isNew: true },
    ],
  });
});

// The row with 0 copies removes the entry. The counts of 0 that follow must not bring it back,
// because a card with an entry, even an empty one, isn't new when it is fetched.
test('a card that was given away is new when it comes again', async () => {
  const cardInfo = { 12: { id: '12', cardNumber: 1 } };
  const answers: Record<string, object> = {
    usercardscount: { cards: [{ i: '12', u: 0, c: 0 }] },
    get: { cards: ['12:0'], next: 9 },
  };
  startFakeServices(
    ({ url }) => {
      // Answers are found by the last part of the address, and a request that isn't listed fails
      // with 500.
      const data = answers[url.split('/').at(-1) ?? ''];
      return data ? { body: { data } } : { status: 500 };
    },
    { rezeduzi3: { cardInfo } },
  );
  signIn('lo');
  for (const u of [1, 0]) globalStore.dispatch(rows({ u }));
  await globalStore.dispatch(getUserCardsCount());
  await globalStore.dispatch(getNewCard(5));
  expect(select.getNewCards(globalStore.getState()).newCards).toMatchObject([{ isNew: true }]);
});
