/*
 * Sends chat messages through the real store to a fake service that fails in chosen ways, and
 * checks where each message ends up: in the chat, still waiting, or back in the text field.
 * `startChat` queues the answers and records the id of every try. The tests then send, let fake
 * time pass so that the outbox tries again, and compare the ids, the stored state and the
 * warnings.
 */
import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { pass } from '@/app/testing/waiting';
import { globalStore } from '@/core/store/globalStore';
import { onGetGroups } from '../groupEvents';
import { chatOf, messageHeard } from './chatSlice';
import { messageOnItsWay, returnedMessage, sendMessage } from './ownMessages';

const { dispatch, getState } = globalStore;
const MINUTE = 60_000;

const GATEWAY = { status: 504, body: '<h1>Time-out</h1>' };
const SILENCE = new TypeError('Failed to fetch');
/** Calls without an answer. With its growing pauses, the app needs some minutes for so many. */
const LONG = Array(12).fill(SILENCE);
const RENEWED = { accessToken: 'new access', refreshToken: 'new refresh' };
const refusal = (errorType: string) => ({ body: { errors: [{ errorType }] } });
const WRONG_TOKEN = refusal('UnauthorizedException');
const membership = {
  id: 'g0-lo',
  groupId: 'g0',
  role: 'MEMBER' as const,
  group: { id: 'g0', name: 'Soffan' },
};

/**
 * A chat whose service gives these answers to the first messages, and takes all later ones. Returns
 * the ids of the messages that were sent.
 */
function startChat(answers: (object | Error)[], hasArrived = false, memberships = [membership]) {
  const ids: string[] = [];
  startFakeServices(({ url, body }) => {
    if (url.endsWith('/token/refresh')) return { body: RENEWED };
    const { query, variables } = body as { query: string; variables: { input: { id: string } } };
    const groups = { items: memberships };
    if (query?.includes('GetGroupMessages')) {
      // `ids` is read at each call, so with `hasArrived` the chat holds the first message that was
      // sent, even if its sender got no answer.
      const [id] = hasArrived ? ids : [];
      const items = id ? [{ id, memberId: 'lo', content: 'Hej', createdAt: '2027-02-06' }] : [];
      return { body: { data: { CHATgetGroupMessages: { items } } } };
    }
    if (!query?.includes('CreateMessage'))
      return { body: { data: { GROUPgetMember: { groups } } } };
    const { input } = variables;
    // The id is noted before an answer is chosen, so failed tries count too.
    ids.push(input.id);
    const message = { ...input, createdAt: new Date().toISOString() };
    // `shift` empties the caller's own array. Once it has run out, or a test has cleared it, the
    // service accepts each message.
    return answers.shift() ?? { body: { data: { CHATcreateMessage: message } } };
  });
  signIn();
  dispatch(onGetGroups({ groups: { items: [membership] } }));
  return ids;
}

const isWaiting = () => !!messageOnItsWay(getState(), 'g0');
const warnings = () => getState().notice.stack.map(({ mess }) => mess);

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

// In the last case, the silence outlasts the five minutes of `PATIENCE`, but only failures that
// the service itself answers count towards them. The gateway's answer is the first of these, so
// the message is tried again.
test.each([
  ['a gateway has answered', [GATEWAY, GATEWAY], 10_000],
  ['the token was refused, and the new one too', [WRONG_TOKEN, WRONG_TOKEN], 10_000],
  ['the network was away for two minutes', Array(8).fill(SILENCE), 3 * MINUTE],
  ['the network was away for long, and a gateway answered', [...LONG, GATEWAY], 12 * MINUTE],
])('a message leaves again by itself, with its id, after %s', async (_, answers, time) => {
  const ids = startChat(answers);
  dispatch(sendMessage('g0', 'Hej'));
  // This second press is dropped, because the first message is still on its way. Otherwise there
  // would be two ids.
  dispatch(sendMessage('g0', 'Hej'));
  await pass(500);
  expect(isWaiting()).toBe(true);
  await pass(time);
  expect(isWaiting()).toBe(false);
  expect(ids.length).toBeGreaterThan(answers.length);
  expect(new Set(ids).size).toBe(1);
  expect(chatOf(getState(), 'g0').messages.map(({ content }) => content)).toEqual(['Hej']);
  expect(warnings()).toEqual([]);
});

// A refusal gives the message back at once. Gateway failures do so only after more than five
// minutes of them, hence the seven minutes here.
test.each([
  ['is refused', [refusal('TooLong')], 1000],
  ['fails for minutes', Array(20).fill(GATEWAY), 7 * MINUTE],
])('a message that %s is back in its field, and keeps its id', async (_, answers, time) => {
  const ids = startChat(answers);
  dispatch(sendMessage('g0', 'Hej'));
  await pass(time);
  expect(isWaiting()).toBe(false);
  expect(returnedMessage(getState(), 'g0')?.text).toBe('Hej');
  expect(warnings()).toEqual(['Ditt meddelande i Soffan kunde inte skickas.']);

  // Clears the failures that are left, so that the next try succeeds. The same text, not yet in
  // the chat, takes over the id of the returned message.
  answers.length = 0;
  dispatch(sendMessage('g0', 'Hej'));
  await pass(1000);
  expect(returnedMessage(getState(), 'g0')).toBeUndefined();
  expect(new Set(ids).size).toBe(1);
});

test('whoever is no longer in the group reads where their message couldn’t be sent', async () => {
  const memberships = [membership];
  startChat([SILENCE, refusal('Unauthorized')], false, memberships);
  dispatch(sendMessage('g0', 'Hej'));
  await pass(100);
  // The fake service answers with this same array, so from now on it reports no groups. `giveBack`
  // then finds no membership and puts nothing into the field. The warning still names the group,
  // because the message has carried its name since it was sent.
  memberships.length = 0;
  dispatch(onGetGroups({ groups: { items: [] } }));
  await pass(10_000);
  expect([isWaiting(), returnedMessage(getState(), 'g0')]).toEqual([false, undefined]);
  expect(warnings()).toEqual(['Ditt meddelande i Soffan kunde inte skickas.']);
});

test('a message that arrived unheard, and whose repetition is refused, stays in the chat', async () => {
  // The repetition is refused, but reading the chat finds the id there, so the message counts as
  // sent and no warning appears.
  startChat([SILENCE, refusal('ConditionalCheckFailedException')], true);
  dispatch(sendMessage('g0', 'Hej'));
  await pass(10_000);
  expect([isWaiting(), returnedMessage(getState(), 'g0')]).toEqual([false, undefined]);
  expect(chatOf(getState(), 'g0').messages.map(({ content }) => content)).toEqual(['Hej']);
  expect(warnings()).toEqual([]);
});

test('whoever sees their message in the chat can send the next one, though no answer has come', async () => {
  // This answer never comes, so only the message heard below can end the wait in `deliver`.
  const ids = startChat([new Promise(() => {})]);
  dispatch(sendMessage('g0', 'Hej'));
  await pass(1000);
  expect([isWaiting(), ids.length]).toEqual([true, 1]);
  const message = { id: ids[0], memberId: 'lo', content: 'Hej', createdAt: '2027-02-06' };
  dispatch(messageHeard({ groupId: 'g0', message }));
  await pass(100);
  expect([isWaiting(), chatOf(getState(), 'g0').sent]).toEqual([false, ids[0]]);
  dispatch(sendMessage('g0', 'Hej igen'));
  await pass(1000);
  expect([isWaiting(), ids.length]).toEqual([false, 2]);
  expect(warnings()).toEqual([]);
});

test('a message that is found days later goes back into its field', async () => {
  const ids = startChat([SILENCE]);
  dispatch(sendMessage('g0', 'Nu börjar det!'));
  await pass(100);
  // Moves the clock without running the timers in between. At the next try the message is three
  // days old, beyond the limit of 24 hours, so it is looked for in the chat and then given back
  // without another call to create it: `ids` still has one entry.
  jest.setSystemTime(Date.now() + 3 * 24 * 60 * MINUTE);
  await pass(MINUTE);
  expect([ids.length, isWaiting()]).toEqual([1, false]);
  expect(returnedMessage(getState(), 'g0')?.text).toBe('Nu börjar det!');
});
