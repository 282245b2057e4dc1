/*
 * Runs `sendOperation` against fake services and a fake clock, and checks what is sent, when it is
 * sent again, and what the caller is told. Each test supplies a function that answers every
 * request, often through a variable that is changed midway to let the service fail or recover.
 * Renewals of the token arrive at the same fake, so `sent` holds them beside the operations, in
 * order. Much of the behaviour depends on state that calls share: the health of the service, the
 * queries still unanswered and the viewer in the store.
 */
import { signIn, startFakeServices, type SentRequest } from '@/app/testing/fakeServices';
import { changeLife } from '@/app/testing/phone/life';
import { heldBack, pass } from '@/app/testing/waiting';
import { noteReconnection } from '@/core/life/reconnections';
import { globalStore } from '@/core/store/globalStore';
import { wait } from '@/core/values/wait';
import { handDown, handedDown } from '../handedDown';
import { userLoggedOut } from '../user/userEvents';
import { sendOperation } from './sendOperation';

const refused = { status: 401, body: { errors: [{ errorType: 'UnauthorizedException' }] } };
const answered = { body: { data: { ok: true } } };
const renewed = { accessToken: 'new access', refreshToken: 'new refresh' };

/**
 * Tells renewals from operations, as both are recorded in the same list.
 */
const isRenewal = ({ url }: SentRequest) => url.endsWith('/token/refresh');
const tokenOf = ({ headers }: SentRequest) => headers.get('Authorization');

beforeEach(() => {
  handDown({ logout: () => async () => {} });
  jest.useFakeTimers();
});
afterEach(() => jest.useRealTimers());

test('a phone in a pocket takes nothing back, however long', async () => {
  let isInTunnel = true;
  startFakeServices(() => (isInTunnel ? new TypeError('Failed to fetch') : answered));
  signIn();
  const told = jest.fn();
  void sendOperation('mutation { like }').then(told, told);
  await pass(10_000);
  changeLife('background');
  // By the clock, 630 s will have passed before the call is checked, far more than the 100 s of
  // `PATIENCE`. Only the 30 s in the foreground may count, or the call would have given up.
  await pass(10 * 60_000);
  changeLife('active');
  await pass(20_000);
  expect(told).not.toHaveBeenCalled();
  isInTunnel = false;
  await pass(30_000);
  expect(told).toHaveBeenCalledWith({ ok: true });
});

test('a refused token is renewed, and the operation sent once more', async () => {
  const sent = startFakeServices((request) => (isRenewal(request) ? { body: renewed } : refused));
  const { accessToken } = signIn();
  const call = sendOperation('{ x }', {}, { headers: { authorization: accessToken } });
  // The expectation is attached before the timers run. Otherwise the call would reject while
  // nothing handles it, and Node would report that.
  const outcome = expect(call).rejects.toMatchObject({ meaning: 'signIn' });
  await jest.runAllTimersAsync();
  await outcome;
  // Renewals show as `true`, operations as their token. The second refusal goes straight to the
  // caller, because `askAgain` covers only the first try with the caller's token.
  expect(sent.map((request) => isRenewal(request) || tokenOf(request))).toEqual([
    accessToken,
    true,
    'new access',
  ]);
});

test('a token that was renewed meanwhile is only replaced', async () => {
  const sent = startFakeServices((request) =>
    tokenOf(request) === 'of yesterday' ? refused : answered,
  );
  const { accessToken } = signIn();
  const call = sendOperation('{ x }', {}, { headers: { authorization: 'of yesterday' } });
  await expect(call).resolves.toEqual({ ok: true });
  // A renewal would appear here as a third request. The token in the store already differs from
  // the refused one, so it is used as it is.
  expect(sent.map(tokenOf)).toEqual(['of yesterday', accessToken]);
});

test('only silence is tried again, and a gateway’s page is no more than that', async () => {
  const silence = new TypeError('Failed to fetch');
  const page = { status: 503, body: '<html>' };
  const wrong = { body: { data: null, errors: [{ message: 'No such field.' }] } };
  // The first call uses up four answers: three losses, then the data. The second gets `wrong`, a
  // refusal by the service itself, and isn't repeated. The third takes the last page and gives up,
  // as it may be sent only once. That makes six requests.
  const answers = [silence, page, page, answered, wrong, page];
  const sent = startFakeServices(() => answers.shift()!);
  signIn();
  const call = sendOperation('{ x }');
  await jest.runAllTimersAsync();
  await expect(call).resolves.toEqual({ ok: true });
  await expect(sendOperation('{ x }')).rejects.toThrow('No such field.');
  await expect(sendOperation('{ x }', {}, { isSentOnce: true })).rejects.toThrow('no data');
  expect(sent.map(({ headers }) => headers.has('x-api-key'))).toEqual(Array(6).fill(true));
});

const posts = (items: unknown) => ({ feed: { posts: { items } } });

// The answer is used only if every field of `data` contains a list at some depth. An empty list
// will do, so in the third case it is `rank: null` alone that spoils the answer. A mutation fails
// on any error, whatever data comes with it.
test.each<[string, string, object | null, string, boolean]>([
  ['one broken item', '{ feed }', posts([{ id: 1 }, null]), 'DynamoDB', true],
  ['a list that is missing', '{ feed }', posts(null), 'DynamoDB', false],
  ['a member that is missing', '{ feed }', { ...posts([]), rank: null }, 'DynamoDB', false],
  ['a change', 'mutation { feed }', posts([{ id: 1 }]), 'DynamoDB', false],
  ['a refused token', '{ feed }', posts([{ id: 1 }]), 'UnauthorizedException', false],
])('data beside an error: %s', async (_, document, data, errorType, isUsed) => {
  startFakeServices(() => ({ body: { data, errors: [{ errorType, message: 'Broken.' }] } }));
  // Turns a failure into its message, so that both outcomes can be compared in the same way.
  const call = sendOperation(document).catch(({ message }) => message);
  await pass(100);
  expect(await call).toEqual(isUsed ? data : 'Broken.');
});

test('nothing more is sent, and no answer given, once its user has left', async () => {
  let answer = (): typeof answered => {
    throw new TypeError('Failed to fetch');
  };
  const sent = startFakeServices(() => answer());
  signIn();
  const unanswered = expect(sendOperation('{ x }')).rejects.toThrow('has left');
  // Lets the first try fail, so that this call is pausing when the user leaves. The second call is
  // different: its answer is already on the way then, and must be dropped on arrival.
  await jest.advanceTimersByTimeAsync(1);
  answer = () => answered;
  const late = expect(sendOperation('{ y }')).rejects.toThrow('has left');
  globalStore.dispatch(userLoggedOut());
  await jest.runAllTimersAsync();
  await unanswered;
  await late;
  expect(sent).toHaveLength(2);
});

test.each([
  ['its status', { status: 429, body: { errors: [{ message: 'Slow down.' }] } }],
  ['its code', { body: { data: null, errors: [{ errorType: 'TooManyRequestsException' }] } }],
])('a service that asks to wait by %s is asked again', async (_, busy) => {
  // Too many requests is the one refusal that `answerTo` throws into its own retry loop. Others
  // are returned to the caller as answers.
  const answers = [busy, busy, answered];
  startFakeServices(() => answers.shift()!);
  signIn();
  const call = sendOperation('{ x }');
  await jest.runAllTimersAsync();
  await expect(call).resolves.toEqual({ ok: true });
});

test('a call that is refused with the new token too renews no other, until it is accepted', async () => {
  let answer: object = refused;
  const sent = startFakeServices((request) =>
    isRenewal(request)
      ? { body: { accessToken: `access ${sent.length}`, refreshToken: `refresh ${sent.length}` } }
      : answer,
  );
  signIn();
  const ask = async () => {
    // Reads the token anew for each call, so the second call already carries the one that the
    // first renewal brought.
    const { accessToken } = globalStore.getState().user.users.lo;
    const call = sendOperation('{ x }', {}, { headers: { authorization: accessToken } });
    const outcome = call.catch(() => undefined);
    await jest.advanceTimersByTimeAsync(2000);
    await outcome;
    return sent.filter(isRenewal).length;
  };
  // The first call renews the token and is refused again. The next two come with a token that no
  // answer has accepted yet, so they may not renew it. One accepted call lifts that block, and the
  // next refusal leads to a second renewal.
  expect([await ask(), await ask(), await ask()]).toEqual([1, 1, 1]);
  answer = answered;
  await ask();
  answer = refused;
  expect(await ask()).toBe(2);
});

test.each([
  ['is down', { status: 503, body: '<html>' }, 20],
  ['has a gateway without a page', { status: 500, body: { message: 'Internal server error' } }, 20],
  // More calls are allowed here: a single lost call doesn't mean that the service is down. So the
  // calls begin to share their pauses only after several losses in a row.
  ['refuses connections', new TypeError('Failed to fetch'), 60],
])(
  'calls to a service that %s share their pauses, and all are answered when it is back',
  async (_, failure, most) => {
    let isDown = true;
    const sent = startFakeServices(() => (isDown ? failure : answered));
    signIn();
    // The queries differ, so they can't share one call as equal queries do. What limits the
    // requests here is the shared pauses alone.
    const calls = Array.from({ length: 10 }, (_one, place) => sendOperation(`{ x${place} }`));
    await jest.advanceTimersByTimeAsync(60_000);
    expect(sent.length).toBeLessThan(most);
    const before = sent.length;
    await jest.advanceTimersByTimeAsync(30_000);
    expect(sent.length - before).toBeLessThanOrEqual(3);
    // The calls are now 90 s old. A call gives up only when a try fails after more than 100 s, so
    // all ten can still be answered.
    isDown = false;
    await jest.advanceTimersByTimeAsync(30_000);
    expect(await Promise.all(calls)).toHaveLength(10);
  },
);

test('equal queries are one while their service is in trouble, and nobody gets an answer from before they asked', async () => {
  const silence = new TypeError('Failed to fetch');
  let answer = (): object => silence;
  const sent = startFakeServices(() => answer() as typeof answered);
  signIn();
  const told: string[] = [];
  const ask = (name: string, document = '{ x }') =>
    void sendOperation(document).then((data) => told.push(`${name}: ${JSON.stringify(data)}`));
  ask('first');
  await pass(10_000);
  const before = sent.length;
  for (const name of ['second', 'third', 'fourth']) ask(name);
  await pass(1);
  // The three queries wait for the call that `first` began, which is pausing between two tries.
  expect(sent).toHaveLength(before);
  // The next try is sent, and has no answer yet. A query that begins now mustn't get the answer to
  // that try: it may lack what the viewer has just changed.
  const held = heldBack<object>();
  answer = () => held.answer;
  while (sent.length === before) await pass(100);
  ask('last');
  await pass(100);
  expect(sent).toHaveLength(before + 1);
  // Has to be set before the held answer is released, because `last` asks again as soon as it sees
  // that answer. Say the held try has number 30 and `last` began as 31: an answer from try 30 is
  // too old for it, so it sends try 32 and gets the new data.
  answer = () => ({ body: { data: 'new' } });
  held.release({ body: { data: 'old' } });
  await pass(100);
  expect(told).toEqual([
    'first: "old"',
    'second: "old"',
    'third: "old"',
    'fourth: "old"',
    'last: "new"',
  ]);
});

test('while a service works, nobody waits for a call of somebody else that may be lost', async () => {
  // The first request never gets an answer; every later one does. The service isn't in trouble,
  // and the first try left before the second query began, so that query sends its own call.
  const sent = startFakeServices(() => (sent.length > 1 ? answered : new Promise(() => {})));
  signIn();
  void sendOperation('{ x }').catch(() => {});
  await pass(1000);
  await expect(sendOperation('{ x }')).resolves.toEqual({ ok: true });
});

test('any answer ends the pauses for calls that only the network has lost', async () => {
  let isLost = true;
  startFakeServices(() => (isLost ? new TypeError('Failed to fetch') : answered));
  signIn();
  const told: string[] = [];
  const ask = (document: string) => void sendOperation(document).then(() => told.push(document));
  ask('{ x }');
  await pass(40_000);
  isLost = false;
  // A new call sends its first try without a pause. Its answer has to wake `{ x }`, whose own
  // pause has grown during 40 s of losses, within the 10 ms that follow.
  ask('{ y }');
  await pass(10);
  expect(told.sort()).toEqual(['{ x }', '{ y }']);
});

test('calls of a viewer who has left take no turn of the next one’s', async () => {
  let isDown = true;
  startFakeServices(() => (isDown ? { status: 503, body: '<html>' } : answered));
  signIn();
  for (let call = 0; call < 10; call++) void sendOperation(`{ x${call} }`).catch(() => {});
  await pass(60_000);
  globalStore.dispatch(userLoggedOut());
  signIn('tuva');
  const call = sendOperation('{ x }');
  // Gives the new viewer's call time to fail once, so that it has to pause as well. If the ten
  // abandoned calls still took their turns, it might not be tried within the 30 s.
  await pass(100);
  isDown = false;
  const answer = jest.fn();
  void call.then(answer);
  await pass(30_000);
  expect(answer).toHaveBeenCalledWith({ ok: true });
});

test('a query that left over a broken connection holds up no other', async () => {
  let answer = (): object => new TypeError('Failed to fetch');
  const sent = startFakeServices(() => answer() as typeof answered);
  signIn();
  void sendOperation('{ x }').catch(() => {});
  await pass(10_000);
  const before = sent.length;
  // The next try hangs for good. As the service counts as in trouble, an equal query would join it
  // and wait forever.
  answer = () => new Promise(() => {});
  while (sent.length === before) await pass(100);
  answer = () => answered;
  // On a reconnection, `begin` forgets a query whose try is still out. The equal query below then
  // finds nothing to share and sends its own.
  noteReconnection();
  await expect(sendOperation('{ x }')).resolves.toEqual({ ok: true });
});

test('a service that refuses every token gets one renewal, though each new token asks again', async () => {
  const sent = startFakeServices((request) =>
    isRenewal(request)
      ? { body: { accessToken: `access ${sent.length}`, refreshToken: `refresh ${sent.length}` } }
      : refused,
  );
  // As in the app, new tokens come to the store a little late: the device stores them first.
  jest.spyOn(handedDown, 'dispatchKept').mockImplementation(async (...actions) => {
    // During these 50 ms the store still holds the refused token, while the queries sent 20 and 40
    // ms after the first are refused too. They mustn't each start a renewal.
    await wait(50);
    actions.forEach((action) => globalStore.dispatch(action));
  });
  signIn();
  let asked: string | undefined;
  /** Asks again with each new token, as every view below `RealTimeProvider` does. */
  const askWithNewToken = () => {
    const authorization = globalStore.getState().user.users.lo.accessToken;
    // The store calls this after each action, so an unchanged token has to be passed over.
    if (authorization === asked) return;
    asked = authorization;
    // Two queries are the same for each token, while the third is new each time. So it isn't
    // enough to remember which queries were refused: the unknown one would renew the token, the
    // new token would bring another unknown query, and so on without end.
    for (const [place, query] of ['{ x }', '{ y }', `{ z${sent.length} }`].entries())
      void wait(place * 20).then(() =>
        sendOperation(query, {}, { headers: { authorization } }).catch(() => {}),
      );
  };
  globalStore.subscribe(askWithNewToken);
  askWithNewToken();
  await jest.advanceTimersByTimeAsync(20_000);
  expect(sent.filter(isRenewal)).toHaveLength(1);
});
