/*
 * Tests the thunks that look for trades, answer them, and give, exchange or remove copies, all
 * through the global store and a fake service. Many of the tests hold back answers or lose them,
 * to fix the order in which requests and replies cross. Others compare what the service has with
 * what the app shows, and whether a wish is told as made 'now' or 'earlier'. The helpers
 * `startHeld`, `leaves` and `startLossy` set up these situations, and they sign the viewer in
 * through `start`, so a test must call them before it dispatches anything.
 */
import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { BrokenLine } from '@/app/testing/phone/calls';
import { until } from '@/app/testing/waiting';
import { putUserInNether } from '@/backend/user/userEvents';
import { resetAll, type Thunk } from '@/core/store/actions';
import { GOLD_PRICE } from '@/core/contest/rules';
import { globalStore } from '@/core/store/globalStore';
import { cardTrades, onGetUserCards } from './cardActions';
import { getCardTrades, lookForTrades } from './getCardTrades';
import { acceptTrade, denyTrade, exchangeCard, recycleCard, sendCardToFriend } from './moveCopies';

const cards = () => globalStore.getState().rezeduzi3;
const trade = (id: string) => ({ id, cardId: '1:0', senderUserId: 'vera', amount: 1 });

/**
 * Card 1 is described from the start, so trades for it need no further request. Returns the list
 * of requests that were sent.
 */
function start(answer: Parameters<typeof startFakeServices>[0]) {
  const sent = startFakeServices(answer, {
    rezeduzi3: { cardInfo: { 1: { id: '1', cardNumber: 1 } } },
  });
  signIn('lo');
  return sent;
}

/**
 * Returns a function that asks for the waiting trades. Each call resolves with a second function,
 * by which the test sends the answer.
 */
function startHeld() {
  const held: ((data: object[]) => void)[] = [];
  start(() => new Promise((resolve) => held.push((data) => resolve({ body: { data } }))));
  return async function check() {
    // Remembers the place of this check's own request, so that its answer can be sent after those
    // of later checks.
    const asked = held.length;
    const checking = globalStore.dispatch(getCardTrades(true));
    await until(() => held.length > asked);
    // The promise is returned from a function, because `await check()` would otherwise wait for an
    // answer that the test hasn't sent yet.
    return (data: object[]) => (held[asked](data), checking);
  };
}

test('asked every second for ten minutes, four checks leave; a forced one always does', async () => {
  // Time is faked, but the queues by which promises and answers move on stay real. Otherwise the
  // requests could not finish between two steps of the clock.
  jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });
  const sent = start(() => ({ status: 500 }));
  for (let second = 0; second < 600; second++) {
    globalStore.dispatch(lookForTrades());
    await jest.advanceTimersByTimeAsync(1000);
  }
  const { hof } = globalStore.getState().life.timers;
  await expect(globalStore.dispatch(getCardTrades(true))).rejects.toBeDefined();
  // Four checks and the forced one make 5 requests. The timer is the same as before, so a forced
  // check that fails doesn't put off the next ordinary one.
  expect([sent.length, globalStore.getState().life.timers.hof]).toEqual([5, hof]);
  jest.useRealTimers();
});

test.each([
  ['no list', { data: 7 }],
  ['a broken trade', { data: [{ id: 't2' }] }],
  ['a card that can’t be described', { data: [{ id: 't2', cardId: '2:0' }] }],
])('a check that finds %s changes nothing', async (_, body) => {
  // Requests other than GET fail. Card 2 isn't described in the starting state, and its
  // description can't be had this way.
  start(({ method }) => (method === 'GET' ? { body } : { status: 500 }));
  globalStore.dispatch(cardTrades([trade('t1')]));
  const before = globalStore.getState();
  await expect(globalStore.dispatch(getCardTrades(true))).rejects.toBeDefined();
  expect(globalStore.getState()).toBe(before);
});

// The first check is answered last, with a list from before t2 was known. Taking that list as it
// is would remove t2.
test('a check that was overtaken takes no trade away', async () => {
  const check = startHeld();
  const [first, second] = [await check(), await check()];
  await second([trade('t1'), trade('t2')]);
  await first([trade('t1')]);
  expect(cards().trades).toHaveLength(2);
});

test.each([
  ['signs out', resetAll()],
  ['is set aside', putUserInNether()],
])('the trades of a viewer who %s never reach the next one', async (_, leaving) => {
  const check = startHeld();
  globalStore.dispatch(cardTrades([trade('t1')]));
  // The request leaves while the first viewer is signed in, and its answer comes when the next one
  // is. Clearing the trades at the sign-out isn't enough, as the late answer could bring them
  // back.
  const late = await check();
  globalStore.dispatch(leaving);
  signIn('vera');
  await late([trade('t1')]);
  expect(cards().trades).toBeNull();
});

// An accepted trade has copies to gain, so `acceptTrade` tells false and keeps it. One that was
// sent back disappears even if the service didn't hear of it.
test('after a failure, trades that were accepted go on waiting and those sent back are gone', async () => {
  start(() => ({ status: 500 }));
  globalStore.dispatch(cardTrades([trade('t1'), trade('t2')]));
  expect(await globalStore.dispatch(acceptTrade({ cards: ['t1'] }))).toBe(false);
  await globalStore.dispatch(denyTrade({ cards: ['t2'] }));
  expect(cards().trades).toEqual([trade('t1')]);
});

// The refusal alone doesn't settle the matter: the list of waiting trades does. If t1 is no longer
// in it, the trade counts as done and the copies are counted again, here 3. If it is still there,
// the result is false and no counts are stored.
test.each([
  ['is over', [], true, 3],
  ['still waits', [trade('t1')], false, undefined],
])('a trade that is refused and %s', async (_, waiting, isDone, copies) => {
  const counted = { data: { cards: [{ i: '1', u: 3, c: 3 }] } };
  start(({ url }) => {
    if (url.endsWith('/accepttrade')) return { status: 400, body: { type: 'TRADE_IS_OVER' } };
    return { body: url.endsWith('/checktrade') ? { data: waiting } : counted };
  });
  globalStore.dispatch(cardTrades([trade('t1')]));
  expect(await globalStore.dispatch(acceptTrade({ cards: ['t1'] }))).toBe(isDone);
  expect([cards().trades, cards().collected?.lo?.[1]?.total]).toEqual([waiting, copies]);
});

test('a card that was sent back isn’t offered again by an older answer', async () => {
  const lists: ((answer: { body: object }) => void)[] = [];
  start(({ method }) =>
    method === 'GET' ? new Promise((resolve) => lists.push(resolve)) : { body: { data: [] } },
  );
  globalStore.dispatch(cardTrades([trade('t1')]));
  const check = globalStore.dispatch(getCardTrades(true));
  // The list must be asked for before the trade is sent back, or its answer wouldn't be an older
  // one.
  await until(() => lists.length > 0);
  await globalStore.dispatch(denyTrade({ cards: ['t1'] }));
  lists[0]({ body: { data: [trade('t1')] } });
  await check;
  expect(cards().trades).toEqual([]);
});

describe('a list of trades that is on its way', () => {
  /** Answers the calls that wait, by the end of their addresses. */
  let held: Record<string, ((answer: { status?: number; body: object }) => void)[]>;
  const notices = () => globalStore.getState().notice.stack.length;
  const list = (...ids: string[]) => ({ body: { data: ids.map(trade) } });
  // Starts a step and waits until its request has arrived. The function that it returns answers
  // that very request, even if others to the same path came later, and resolves with the result of
  // the step.
  const leaves = async <Result>(path: string, step: Thunk<Promise<Result>>) => {
    const before = held[path]?.length ?? 0;
    const result = globalStore.dispatch(step);
    await until(() => held[path]?.length > before);
    return async (answer: { status?: number; body: object }) => {
      held[path][before](answer);
      return result;
    };
  };
  const asks = () => leaves('checktrade', getCardTrades(true));

  beforeEach(() => {
    held = {};
    start(({ url }) => {
      const path = url.split('/').at(-1)!;
      // Counts are answered at once, so that a step which reads them doesn't wait for an answer
      // that no test sends.
      if (path === 'usercardscount') return { body: { data: { cards: [] } } };
      return new Promise((resolve) => (held[path] ??= []).push(resolve));
    });
    globalStore.dispatch(cardTrades([trade('t1')]));
  });

  // Three checks leave before, during and after the answer to t1. The first two must not bring t1
  // back, even if sending it back failed with 500, but they may bring t2, which raises one notice.
  test.each([
    ['accepted', 'accepttrade', acceptTrade, 200],
    ['sent back', 'denytrade', denyTrade, 200],
    ['sent back in vain', 'denytrade', denyTrade, 500],
  ])('brings a new gift, but not the one that is %s meanwhile', async (...row) => {
    const [, path, answerTrade, status] = row;
    const asked = await asks();
    const answers = await leaves(path, answerTrade({ cards: ['t1'] }));
    const askedDuringAnswer = await asks();
    await answers({ status, body: { data: [] } });
    const askedAfter = await asks();

    await asked(list('t1'));
    expect([cards().trades, notices()]).toEqual([[], 0]);
    await askedDuringAnswer(list('t1', 't2'));
    expect([cards().trades, notices()]).toEqual([[trade('t2')], 1]);
    // The service still has the trade, so the answer hasn't reached it.
    await askedAfter(list('t1', 't2'));
    expect(cards().trades).toEqual([trade('t1'), trade('t2')]);
  });

  test.each([
    ['is over', [], true],
    ['still waits', ['t1'], false],
  ])('tells that a refused trade %s, though another is answered meanwhile', async (...row) => {
    const [, waiting, isOver] = row;
    const older = await asks();
    const accepts = await leaves('accepttrade', acceptTrade({ cards: ['t1'] }));
    // Not awaited here: after the refusal, `acceptTrade` makes a check of its own, and that one is
    // still to be answered.
    const isDone = accepts({ status: 400, body: { type: 'TRADE_IS_OVER' } });
    await until(() => held.checktrade.length > 1);
    const denies = await leaves('denytrade', denyTrade({ cards: ['t2'] }));
    await denies({ body: {} });
    await older(list('t1', 't2'));
    // This answers the check that belongs to the refused trade. It still lists t2, which was sent
    // back after the check had left, so t2 must stay out. Whether t1 is in the list decides the
    // result, and the older check answered just before must not.
    held.checktrade[1](list(...waiting, 't2'));
    expect(await isDone).toBe(isOver);
    expect(cards().trades).toEqual(waiting.map(trade));
  });
});

// With 200, the row in the answer leaves 10 copies and one gift is counted. With 500, the request
// for the copies fails as well, so all 50 stay and nothing is counted.
test.each([
  [200, { lo: 1 }, 10],
  [500, undefined, 50],
])('a gift of 40 that is answered with %i', async (status, gifts, left) => {
  start(() => ({ status, body: { data: [{ i: '1', u: 10, sn: [] }] } }));
  globalStore.dispatch(onGetUserCards('lo', [{ i: '1', u: 50, sn: [] }]));
  const given = { card: '1', sn: null, recipient: 'vera', amount: 40 };
  await globalStore.dispatch(sendCardToFriend(given)).catch(() => {});
  expect([cards().sharedCard, cards().collected?.lo[1].total]).toEqual([gifts, left]);
});

/**
 * A service whose first change gets no answer: either the call is lost, or only the answer. The
 * first `silent` requests for the copies fail too. Like the real service, it lists only cards that
 * the viewer has.
 */
function startLossy(lost: 'call' | 'answer', held = { u: 400, sn: [] as number[] }, silent = 1) {
  // Cuts off the first change only. Requests for the copies have their own counter, `silence`, and
  // don't use this up.
  let isCut = true;
  let silence = silent;
  start(({ url, body }) => {
    const rows = () => (held.u + held.sn.length ? [{ i: '1', ...held }] : []);
    if (url.endsWith('/userselectedcards'))
      return silence-- > 0 ? new Error('The line is gone.') : { body: { data: rows() } };
    const wasCut = isCut;
    isCut = false;
    // A lost call changes nothing at the service. If only the answer is lost, the change is made
    // all the same, and the app can't tell the two apart at first.
    if (!wasCut || lost === 'answer') {
      // A body without an amount costs `GOLD_PRICE`, as for an exchange.
      const { sn, amount = GOLD_PRICE } = body as { sn?: number; amount?: number };
      if (sn) held.sn = held.sn.filter((one) => one !== sn);
      else held.u -= amount;
      // An exchange also brings a copy with a serial number. Starting from 400 copies, 100 leave
      // and 1 comes, so the loss is 99. The list is replaced, because a push would also change the
      // row that was dispatched at the start.
      if (url.endsWith('/exchange')) held.sn = [...held.sn, 7 + held.sn.length];
    }
    if (wasCut) return new BrokenLine();
    return { body: { data: url.endsWith('/send') ? rows() : { updatedCard: rows()[0] } } };
  });
  globalStore.dispatch(onGetUserCards('lo', [{ i: '1', ...held }]));
  // The test gets the service's own record, and can change it to play another device or a friend.
  return held;
}

const gift = { card: '1', sn: null, recipient: 'vera', amount: 2 };

// The numbers are the copies that the first and the second wish cost. The second wish may be the
// same, or differ in recipient or amount.
describe.each([
  ['a gift', sendCardToFriend(gift), 2, sendCardToFriend(gift), 2],
  ['a gift', sendCardToFriend(gift), 2, sendCardToFriend({ ...gift, recipient: 'otto' }), 2],
  ['a gift', sendCardToFriend(gift), 2, sendCardToFriend({ ...gift, amount: 5 }), 5],
  ['an exchange', exchangeCard('1'), 99, exchangeCard('1'), 99],
  ['a removal', recycleCard('1', 3), 3, recycleCard('1', 3), 3],
])('%s that gets no answer', (_, first, firstLoss, second, secondLoss) => {
  // The service starts with 400 copies and a friend adds 1. For a gift of 2 followed by a wish for
  // 5, a lost call leaves 401 - 5 = 396. A lost answer leaves 401 - 2 = 399: the first gift was
  // made, and the 5 aren't sent as well.
  test.each([
    ['call', 'now', 401 - secondLoss],
    ['answer', 'earlier', 401 - firstLoss],
  ] as const)('because its %s is lost, and is wished again, is made %s', async (...row) => {
    const [lost, told, left] = row;
    const held = startLossy(lost);
    const copies = () => [held.u + held.sn.length, cards().collected?.lo[1].total];
    await expect(globalStore.dispatch(first)).rejects.toBeDefined();
    // A friend gives the viewer a copy meanwhile.
    held.u += 1;
    expect(await globalStore.dispatch(second)).toBe(told);
    expect(copies()).toEqual([left, left]);
    // Once the open wish is settled, the same wish is a new one and costs its copies again.
    expect(await globalStore.dispatch(second)).toBe('now');
    expect(copies()).toEqual([left - secondLoss, left - secondLoss]);
  });
});

test('a gift of which only the answer is lost is told as made at once', async () => {
  // No request for the copies fails here. The app can see at once that 9 became 7, so the first
  // press already tells 'now'.
  const held = startLossy('answer', { u: 9, sn: [] }, 0);
  expect(await globalStore.dispatch(sendCardToFriend(gift))).toBe('now');
  expect([held.u, cards().collected?.lo[1].total, cards().sharedCard]).toEqual([7, 7, { lo: 1 }]);
});

// The service no longer lists a card without copies, so there is no row to read. The missing row
// must count as proof that the gift was made, and the entry must go.
test('the last copy, given unheard, leaves the album', async () => {
  startLossy('answer', { u: 0, sn: [12] });
  const last = sendCardToFriend({ ...gift, sn: 12, amount: 1 });
  await expect(globalStore.dispatch(last)).rejects.toBeDefined();
  expect(await globalStore.dispatch(last)).toBe('earlier');
  expect(cards().collected?.lo).toEqual({});
});

test.each([
  ['a gift', sendCardToFriend(gift)],
  ['an exchange', exchangeCard('1')],
  ['a removal', recycleCard('1', 3)],
])('%s that is refused shows what another device has left', async (_, change) => {
  // Another device has left 2 copies of the 100 that the app shows. The change still fails, but
  // the copies are read again, so the viewer sees why.
  const row = { i: '1', u: 1, sn: [7] };
  start(({ url }) =>
    url.includes('userselectedcards')
      ? { body: { data: [row] } }
      : { status: 400, body: { type: 'NOT_ENOUGH_CARDS' } },
  );
  globalStore.dispatch(onGetUserCards('lo', [{ i: '1', u: 100, sn: [] }]));
  await expect(globalStore.dispatch(change)).rejects.toBeDefined();
  expect(cards().collected?.lo[1]).toMatchObject({ total: 2, sn: [7] });
});

test.each([
  ['a gift', 503, sendCardToFriend(gift), 2],
  ['an exchange', 503, exchangeCard('1'), GOLD_PRICE],
  ['an exchange', 504, exchangeCard('1'), GOLD_PRICE],
])(
  '%s answered with %i is made at the next press, though another device has given two',
  async (...row) => {
    const [, status, change, cost] = row;
    const held = { i: '1', u: 300 };
    let isBusy = true;
    start(({ url }) => {
      if (url.endsWith('/userselectedcards')) return { body: { data: [held] } };
      if (isBusy) return { status };
      held.u -= cost;
      return { body: { data: url.endsWith('/send') ? [held] : { updatedCard: held } } };
    });
    globalStore.dispatch(onGetUserCards('lo', [held]));
    // Another device gives two copies, just as many as the gift would take. The lower count must
    // not be taken for the gift itself, so the next press has to send it: 298 - 2 = 296. This
    // service adds no serial for an exchange, so that costs the full `GOLD_PRICE`.
    held.u -= 2;
    await expect(globalStore.dispatch(change)).rejects.toBeDefined();
    isBusy = false;
    expect(await globalStore.dispatch(change)).toBe('now');
    expect(cards().collected?.lo[1].total).toBe(298 - cost);
  },
);

test('after a clear refusal, the next wish is a new one', async () => {
  let isRefused = true;
  const sent = start(({ url }) => {
    // The service has 3 copies where the app shows 9, so the count has dropped by more than the
    // gift of 2. After a clear refusal, that must not make the next press report 'earlier'.
    if (url.endsWith('/userselectedcards')) return { body: { data: [{ i: '1', u: 3 }] } };
    return isRefused ? { status: 400, body: { type: 'NOT_FRIENDS' } } : { body: 'OK' };
  });
  globalStore.dispatch(onGetUserCards('lo', [{ i: '1', u: 9 }]));
  await expect(globalStore.dispatch(sendCardToFriend(gift))).rejects.toBeDefined();
  isRefused = false;
  expect(await globalStore.dispatch(sendCardToFriend(gift))).toBe('now');
  // Two requests show that the second press really sent the gift again.
  expect(sent.filter(({ url }) => url.endsWith('/send'))).toHaveLength(2);
});

test('a gift that is confirmed later counts once, with what was given then', async () => {
  startLossy('answer');
  await globalStore.dispatch(sendCardToFriend(gift)).catch(() => {});
  // While nobody knows whether the gift was made, it isn't counted.
  expect(cards().sharedCard).toBeUndefined();
  // This press finds that the first gift was made, and counts that one. Its own 5 copies aren't
  // sent, so the count is 1 and not 2.
  await globalStore.dispatch(sendCardToFriend({ ...gift, amount: 5 }));
  expect(cards().sharedCard).toEqual({ lo: 1 });
});

// The answer to the first gift is lost, but the copies can be read: 9 - 2 = 7. The gift to otto,
// wished meanwhile, is told as 'earlier' and takes no copies, or 5 would be left.
test('of two gifts of one card that are sent at the same time, one leaves and counts', async () => {
  startLossy('answer', { u: 9, sn: [] }, 0);
  const toOtto = sendCardToFriend({ ...gift, recipient: 'otto' });
  const told = await Promise.all(
    [sendCardToFriend(gift), toOtto].map((one) => globalStore.dispatch(one)),
  );
  expect(told).toEqual(['now', 'earlier']);
  expect([cards().collected?.lo[1].total, cards().sharedCard]).toEqual([7, { lo: 1 }]);
});
