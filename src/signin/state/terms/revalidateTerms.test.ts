/*
 * Runs refused calls through the real `revalidateTerms`, `askForTerms` and `getTerms` against fake
 * services, with only the sign-out mocked. The usual path is: a call with the old token is
 * refused, the app loads the terms and asks for their status, the prompt opens, a button is
 * pressed, the consent is sent, the tokens are renewed, and the call is repeated. The tests vary
 * who is signed in, which answers get lost and when they arrive. The variables that steer the
 * services are set back before each test.
 */
import { readSlice } from '@/app/store/readSlice';
import { signIn, startFakeServices, type Answer } from '@/app/testing/fakeServices';
import { heldBack, pass } from '@/app/testing/waiting';
import { requestUser, submitChangeEmail } from '@/backend/accounts/accountClient';
import { requestFriends } from '@/backend/accounts/profileClient';
import { handDown } from '@/backend/handedDown';
import { termsAnswered } from '@/backend/unfinished/unfinishedSlice';
import { currentUser } from '@/backend/user/currentUser';
import { userLoggedOut } from '@/backend/user/userEvents';
import { currentYear } from '@/core/calendar';
import { hidePrompt, setVexonId } from '@/core/life/lifeActions';
import { globalStore } from '@/core/store/globalStore';
import type { RootState } from '@/core/store/RootState';
import { meaningOf } from '@/core/values/failures';
import { getTerms } from './getTerms';
import { revalidateKvintoTerms, revalidateTerms } from './revalidateTerms';

const { dispatch, getState } = globalStore;

/** If a test sets this promise, signing out waits for it, as on a slow network. */
let leaving: Promise<void> | undefined;
const mockLogout = jest.fn(async () => {
  await leaving;
  dispatch(userLoggedOut());
});
// The factory runs while the imports load, before `mockLogout` has its value. The inner arrow
// reads it only when somebody signs out.
jest.mock('../session/logout', () => ({ logout: () => () => mockLogout() }));

const OUTDATED = { status: 403, body: { type: 'ACCEPTED_TERMS_OUTDATED' } };
const terms = { version: 7, elements: [{ type: 'p', content: 'Play fair.' }] };
const renewed = { accessToken: 'agreed', refreshToken: 'agreed-refresh' };
const me = () => currentUser(globalStore.getState())!;

let late: Promise<void> | undefined;
const OLDER = { body: { isLatest: false } };
/**
 * `fetch` rejects with a TypeError if no answer arrives, so this is a lost call and not a refusal.
 */
const DOWN = new TypeError('Failed to fetch');
/**
 * What the account service answers next: `statuses` when the app asks whether the terms are
 * accepted, `acceptances` when it accepts them. If a list is empty, the service answers as usual.
 */
let statuses: Answer[] = [];
let acceptances: Answer[] = [];
let contestSays: Answer;

/**
 * The terms have changed, so these services take the viewer's token only for calls about the terms.
 * All other calls need the `renewed` token.
 */
function start(state?: Partial<RootState>) {
  // The order of the checks matters: calls about the terms are answered before the token is looked
  // at. Otherwise the acceptance itself would be refused, and no viewer could ever get the renewed
  // token.
  return startFakeServices(async ({ method, url, headers }) => {
    const path = url.replace(/^https:..\w+\.example/, '');
    if (path === '/terms/latest') return { body: terms };
    if (url.startsWith('https://static') || path === '/terms') return { body: { kvinto: terms } };
    if (path === '/users/me/terms/status') return statuses.shift() ?? OLDER;
    if (path === '/users/me/terms') return acceptances.shift() ?? {};
    if (path === '/token/refresh') return { body: renewed };
    if (url.startsWith('https://account')) return contestSays;
    if (headers.get('Authorization') !== 'Bearer agreed') {
      // The call for the friends was already judged by its old token. Holding back the refusal
      // lets a test accept the terms, or change the viewer, before it arrives.
      if (path === '/users/me/friends') await late;
      return OUTDATED;
    }
    return method === 'PATCH' ? { status: 409, body: { type: 'TAKEN' } } : { body: { path } };
  }, state);
}

/**
 * Presses a button of the open prompt: 0 accepts, 1 declines, in the order in which `askForTerms`
 * lists them. The first pause lets the terms and their status arrive, because the question opens
 * only after them. If no prompt is open, this throws and the test fails.
 */
async function answers(at: 0 | 1) {
  await pass(100);
  const { prompt } = globalStore.getState().life;
  (prompt?.children || [])[at].call?.();
  await pass(2000);
}

beforeEach(() => {
  jest.useFakeTimers();
  // This clears the recorded calls but keeps the implementation, so `mockLogout` still signs out.
  jest.clearAllMocks();
  late = undefined;
  leaving = undefined;
  contestSays = { sealed: {} };
  statuses = [];
  acceptances = [];
  handDown({ revalidateTerms });
});
afterEach(() => jest.useRealTimers());

test('calls that were refused share one acceptance, and each gets its own answer', async () => {
  const sent = start();
  const pair = signIn();
  const outcomes = Promise.allSettled([
    requestUser(pair),
    requestFriends(pair),
    submitChangeEmail({ email: 'taken' }, pair),
  ]);
  await answers(0);
  expect(await outcomes).toMatchObject([
    { value: { path: '/users/me', ...renewed } },
    { value: { path: '/users/me/friends' } },
    { reason: { type: 'TAKEN' } },
  ]);
  // All three refusals found the same entry in `acceptances`, so the consent went out once.
  expect(sent.filter(({ url }) => url.endsWith('/users/me/terms'))).toHaveLength(1);
  expect(me()).toMatchObject({ termsVersion: 7, ...renewed });
  expect(mockLogout).not.toHaveBeenCalled();
});

test('a call that is refused only after the acceptance is repeated without a question', async () => {
  const { answer, release } = heldBack();
  late = answer;
  start();
  const pair = signIn();
  const slow = requestFriends(pair);
  const quick = requestUser(pair);
  await answers(0);
  await quick;
  // Nobody presses a button from here on. If the late refusal opened a second question, `slow`
  // would never settle.
  release();
  await expect(slow).resolves.toEqual({ path: '/users/me/friends' });
  expect(mockLogout).not.toHaveBeenCalled();
});

test('whoever declines is signed out, and all calls fail', async () => {
  start();
  const pair = signIn();
  const outcomes = Promise.allSettled([requestUser(pair), requestFriends(pair)]);
  await answers(1);
  const refusal = { status: 'rejected', reason: { type: 'NOT_ACCEPTED_TERMS' } };
  expect(await outcomes).toMatchObject([refusal, refusal]);
  expect(mockLogout).toHaveBeenCalledTimes(1);
});

const prompt = () => globalStore.getState().life.prompt;

test('a no counts until the viewer has left, and no longer', async () => {
  const { answer, release } = heldBack();
  leaving = answer;
  const sent = start();
  // The viewer has accepted the contest's terms before, but its service doesn't know that yet. The
  // app mustn't tell it after the "no" to the account's terms.
  dispatch(termsAnswered({ userId: 'lo', termsKvintoVersion: 7 }));
  const call = Promise.allSettled([requestUser(signIn())]);
  await answers(1);
  // The question has its answer, so `askForTerms` doesn't bring the hidden prompt back, as it
  // would with an open one.
  dispatch(hidePrompt());
  await call;
  // Signing out still hangs, so Lo is the viewer and the kept "no" answers both calls. The second
  // has nothing to return, hence the empty pattern below.
  const another = Promise.allSettled([requestFriends(me()), revalidateKvintoTerms()]);
  await pass(2000);
  expect(prompt()).toBeNull();
  expect(await another).toMatchObject([{ reason: { type: 'NOT_ACCEPTED_TERMS' } }, {}]);
  expect(sent.filter(({ url }) => url.endsWith('verifyterms'))).toEqual([]);

  release();
  await pass(100);
  // The finished sign-out has dropped the kept "no", so the same viewer is asked afresh and may
  // accept this time.
  const back = requestUser(signIn());
  await answers(0);
  await expect(back).resolves.toMatchObject({ path: '/users/me' });
});

const asking = {
  account: () => requestUser(me()).catch(() => {}),
  contest: revalidateKvintoTerms,
};

test.each([
  ['account', 'contest', /verifyterms/],
  ['contest', 'account', /users.me.terms$/],
] as const)(
  'a yes counts for both terms if those of the %s ask first, also after a restart',
  async (first, other, consent) => {
    start();
    await getTerms();
    signIn();
    // The contest's service can't take the consent, so only the stored yes can carry it over the
    // restart.
    contestSays = DOWN;
    void asking[first]();
    await answers(0);
    await pass(60_000);
    dispatch(hidePrompt());

    // Going through JSON and `readSlice` imitates a restart: only what can be stored as plain data
    // reaches the new state.
    const unfinished = readSlice('unfinished', JSON.parse(JSON.stringify(getState().unfinished)));
    const sent = start({ unfinished } as Partial<RootState>);
    await getTerms();
    // Another viewer signs in between, which must not wipe out Lo's stored yes.
    signIn('tuva');
    signIn();
    contestSays = { sealed: {} };
    void asking[other]();
    await pass(2000);
    expect(prompt()).toBeNull();
    expect(sent.filter(({ url }) => consent.test(url))).toHaveLength(1);
    expect(me()).toMatchObject({ termsKvintoVersion: 7 });

    // The yes was Lo's. Tuva, who uses the same phone, must still be asked.
    signIn('tuva');
    void asking[other]();
    await pass(2000);
    expect(prompt()).toMatchObject({ type: 'terms' });
    // The question outlives a test, because `askForTerms` keeps it in its module. Signing out
    // closes Tuva's.
    dispatch(userLoggedOut());
  },
);

// `acceptTerms` treats a failed status call like terms that aren't accepted: asking once too often
// is better than failing the waiting call.
test.each([
  ['gets no answer', DOWN],
  ['is refused for them', OUTDATED],
])('the viewer is asked when the call for the status %s', async (_, fault) => {
  start();
  statuses = [fault];
  const call = requestUser(signIn());
  await answers(0);
  await expect(call).resolves.toMatchObject({ path: '/users/me' });
  expect(mockLogout).not.toHaveBeenCalled();
});

test('nobody is asked about terms that they have accepted on another device', async () => {
  start();
  statuses = [{ body: { isLatest: true } }];
  const call = requestUser(signIn());
  await pass(2000);
  await expect(call).resolves.toMatchObject({ path: '/users/me' });
  expect(globalStore.getState().life.prompt).toBeNull();
});

test('a yes holds while the service can’t take it', async () => {
  const sent = start();
  acceptances = [DOWN, DOWN, DOWN, DOWN];
  const pair = signIn();
  const first = requestUser(pair).catch((failure) => failure);
  await answers(0);
  await pass(5000);
  expect(meaningOf(await first)).toBe('noAnswer');
  dispatch(hidePrompt());

  const second = requestUser(pair);
  await pass(5000);
  await expect(second).resolves.toMatchObject({ path: '/users/me' });
  expect(globalStore.getState().life.prompt).toBeNull();
  // The first call uses up three tries and fails. The second meets the last `DOWN`, rests, and
  // succeeds with the fifth request.
  expect(sent.filter(({ method }) => method === 'PATCH')).toHaveLength(5);
  expect(mockLogout).not.toHaveBeenCalled();
});

test.each([
  ['', []],
  [', also if no answer tells that they were accepted', [DOWN, DOWN, DOWN]],
])('a child needs the guardian’s yes to new terms%s', async (_, faults) => {
  start();
  // The fake service shifts answers off this list. The copy keeps `faults` whole, because its
  // length decides the expected outcome below.
  acceptances = [...faults];
  const guardianStatus = { state: 'approved', guardianEmail: 'mor@exempel.se' };
  const call = requestUser(signIn('milo', { birthYear: currentYear() - 11, guardianStatus }));
  const outcome = Promise.allSettled([call]);
  dispatch(setVexonId('vexon'));
  await answers(0);
  await pass(5000);
  expect(await outcome).toMatchObject([{ status: faults.length ? 'rejected' : 'fulfilled' }]);
  // The approval ends even if all three tries fail, since the service may have stored the consent
  // although its answer was lost. Tracking ends with it.
  expect(me().guardianStatus).toEqual({ ...guardianStatus, state: 'needed' });
  expect(globalStore.getState().life.vexonId).toBe(false);
});

test('a call never goes on as the next viewer', async () => {
  const sent = start();
  const call = requestFriends(signIn('lo')).catch((failure) => failure);
  await pass(100);
  dispatch(userLoggedOut());
  signIn('tuva');
  await pass(2000);
  // The change of viewer settles Lo's open question as a "no". `end` then finds another viewer and
  // signs nobody out.
  expect(await call).toMatchObject({ type: 'NOT_ACCEPTED_TERMS' });
  expect(sent.filter(({ url }) => url.endsWith('/friends'))).toHaveLength(1);
  expect(mockLogout).not.toHaveBeenCalled();
});

test('whoever signs in next is neither asked nor signed out for the last viewer', async () => {
  const { answer, release } = heldBack();
  late = answer;
  start();
  const call = requestFriends(signIn('lo')).catch((failure) => failure);
  await pass(100);
  dispatch(userLoggedOut());
  signIn('tuva');
  release();
  await pass(2000);
  // Here the service's own refusal comes through. Lo had left before it arrived, so no acceptance
  // was begun for the call.
  expect(await call).toMatchObject({ type: 'ACCEPTED_TERMS_OUTDATED' });
  expect(globalStore.getState().life.prompt).toBeNull();
  expect(mockLogout).not.toHaveBeenCalled();
});

test('nobody is asked while they sign in', async () => {
  start();
  const outdated = { type: 'ACCEPTED_TERMS_OUTDATED' };
  // These tokens belong to no signed-in viewer, so the refusal goes straight back to the caller.
  await expect(requestUser({ accessToken: 'a' })).rejects.toMatchObject(outdated);
  await expect(requestFriends({ accessToken: 'a' })).rejects.toMatchObject(outdated);
  expect(globalStore.getState().life.prompt).toBeNull();
});
