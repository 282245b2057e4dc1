/*
 * Follows gifts between viewers from sending to accepting or sending back, then exchanging and
 * recycling. Trades get the ids t1, t2 and so on in the order they are opened, and each test
 * counts on that beginning anew. Most steps compare whole rows with the seeded one, so a copy that
 * is lost or doubled shows up.
 */
import { testApp } from '../../testApp';

const app = testApp();

async function as(userId: string) {
  const token = await app.tokenOf(userId);
  const post = async (path: string, body: unknown) =>
    (await app.call('POST', `/cards/${path}`, { token, body })).body;
  return {
    post,
    // A valid gift by default, of which each test changes only what it is about.
    gives: (gift: object) =>
      post('send', { card: '701', sn: null, recipient: 'signe', amount: 1, ...gift }),
    waiting: async () => (await app.call('GET', '/cards/checktrade', { token })).body.data,
    row: async (cardId = '701') => (await post('userselectedcards', [{ cardId }])).data[0],
  };
}
const ids = (...tradeIds: string[]) => tradeIds.map((tradeId) => ({ tradeId }));
const seeded = { i: '701', u: 3, sn: [12, 40] };

const isOver = { type: 'TRADE_IS_OVER' };

test('a gift leaves at once, and can be accepted once', async () => {
  const [lo, signe] = [await as('lo'), await as('signe')];
  // The `userId` in the body names somebody else, yet the copies leave the caller's own pile: 3
  // less 2 is 1.
  expect(await lo.gives({ amount: 2, userId: 'vera' })).toEqual({ data: [{ ...seeded, u: 1 }] });
  expect(await signe.waiting()).toEqual([
    { id: 't1', cardId: '701:0', senderUserId: 'lo', wasDenied: false, amount: 2 },
  ]);
  // Trade t1 is meant for another viewer and t9 doesn't exist. Both are passed over without an
  // error.
  expect(await lo.post('accepttrade', ids('t1', 't9'))).toEqual({ data: [] });
  // Naming a trade twice must not give its copies twice.
  expect((await signe.post('accepttrade', ids('t1', 't1'))).data).toEqual([
    { i: '701', u: 2, sn: [] },
  ]);
  await lo.gives({ sn: 12 });
  // One finished trade refuses the whole call. The next line shows that t2 was left untouched and
  // can still be accepted.
  expect(await signe.post('accepttrade', ids('t1', 't2'))).toEqual(isOver);
  expect((await signe.post('accepttrade', ids('t2'))).data).toEqual([{ i: '701', u: 2, sn: [12] }]);
  // Denying a trade that has been accepted must not send the card back, so nobody has anything
  // waiting afterwards.
  await signe.post('denytrade', ids('t1'));
  expect([await signe.waiting(), await lo.waiting()]).toEqual([[], []]);
});

test('what is sent back comes home once, and can’t be sent back again', async () => {
  const [lo, signe] = [await as('lo'), await as('signe')];
  await lo.gives({ sn: 12 });
  // Sending back opens a new trade, t2, in the other direction. Were the repeated id to count,
  // there would be two.
  expect(await signe.post('denytrade', ids('t1', 't1'))).toEqual({});
  expect(await signe.post('accepttrade', ids('t1'))).toEqual(isOver);
  await app.control('trade', { from: null, to: 'lo', card: '705' });
  // Neither can be denied: t2 has already come back once, and t3 has no sender to return to.
  await lo.post('denytrade', ids('t2', 't3'));
  expect(await lo.waiting()).toEqual([
    { id: 't2', cardId: '701:12', senderUserId: 'signe', wasDenied: true, amount: 1 },
    { id: 't3', cardId: '705:0', wasDenied: false, amount: 1 },
  ]);
  // Serial 12 returns to its place before 40, so the row equals the seeded one again.
  expect((await lo.post('accepttrade', ids('t2'))).data).toEqual([seeded]);
});

test.each([
  [{ amount: 0 }, 'INVALID_REQUEST'],
  [{ amount: 1.5 }, 'INVALID_REQUEST'],
  [{ sn: 12, amount: 2 }, 'INVALID_REQUEST'],
  [{ recipient: 'tuva' }, 'NOT_FRIENDS'],
  [{ recipient: 'milo' }, 'NOT_FRIENDS'],
  [{ recipient: 'lo' }, 'NOT_FRIENDS'],
  [{ sn: 99 }, 'NOT_ENOUGH_CARDS'],
  [{ amount: 4 }, 'NOT_ENOUGH_CARDS'],
])('a gift with %j is refused as %s', async (gift, type) => {
  // A request alone doesn't make a friend, so the gift to this viewer must be refused as well.
  await app.control('user', { userId: 'lo', requests: ['tuva'] });
  const lo = await as('lo');
  // The row is read after the refusal, to show that no copy has left.
  expect([await lo.gives(gift), await lo.row()]).toEqual([{ type }, seeded]);
});

test.each([
  ['vera', 'otto'],
  ['otto', 'vera'],
])('%s answers a gift by themselves, but %s, who has signed in, doesn’t', async (other, user) => {
  const lo = await as('lo');
  await app.sealed('/login/login', await app.tokenOf(user), { udid: 'abcdefg' });
  // The signed-in viewer gets the gift first, so an answer from them would be due before the one
  // that the loop waits for.
  for (const recipient of [user, other]) await lo.gives({ recipient });
  let waiting: any[] = [];
  // One of the two gives a card in return and the other sends the gift back, so either way
  // something ends up waiting here.
  while (!waiting.length) {
    await new Promise((resolve) => setTimeout(resolve, 300));
    waiting = await lo.waiting();
  }
  expect(waiting.map(({ senderUserId }) => senderUserId)).toEqual([other]);
});

test('gold and the bin take of the pile alone', async () => {
  const lo = await as('lo');
  // The whole pile of 100 becomes one copy with serial 1, as no copy of this card has had a serial
  // before.
  expect((await lo.post('exchange', '702')).data.updatedCard).toEqual({ i: '702', u: 0, sn: [1] });
  expect(await lo.post('exchange', '702')).toEqual({ type: 'NOT_ENOUGH_CARDS' });
  // There are five copies, but only the three without a serial count, so four are too many.
  expect(await lo.post('recycle', { cardId: '701', amount: 4 })).toEqual({
    type: 'NOT_ENOUGH_CARDS',
  });
  expect(await lo.post('recycle', { cardId: '701', amount: -1 })).toEqual({
    type: 'INVALID_REQUEST',
  });
  expect((await lo.post('recycle', { cardId: '701', amount: 3 })).data.updatedCard).toEqual({
    ...seeded,
    u: 0,
  });
});
