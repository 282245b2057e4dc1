/*
 * Dispatches failure reports to the global store and reads back what the viewer would get: a
 * prompt, a banner or nothing. The store outlives each test, so the loader is opened anew before
 * each one, and whether it is still open afterwards shows if a report was taken up or dropped.
 */
import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { hidePrompt, showLoader } from '@/core/life/lifeActions';
import { clearAllNotices } from '@/core/notices/notices';
import { globalStore } from '@/core/store/globalStore';
import { Failure } from '@/core/values/failures';
import { errorCheck, tellOnce, type FailureReport } from './errorCheck';

beforeEach(() => {
  startFakeServices(() => ({}));
  globalStore.dispatch(showLoader());
});

const prompt = () => globalStore.getState().life.prompt;

// The code drops only a leading "get" and keeps four letters: "getLineup" gives LINE, "getter"
// gives TER, but "forget" gives FORG. `constructor` is a property that every plain object
// inherits, so it must count as unknown, like NEVER_SEEN. The fourth item of a report, here 2,
// sets the layout by itself.
test.each([
  [[{ type: 'UDID_MISMATCH' }, 'votesActions', 'sendVotes'], 'AIU-VOTE-SEND', 1, 10, /annan enhet/],
  [[{ type: 'NEVER_SEEN' }, 'staticActions', 'getLineup'], 'UN-STAT-LINE', 1, 5, /höjd för/],
  [[{ type: 'constructor' }, 'staticActions', 'getter'], 'UN-STAT-TER', 1, 5, /höjd för/],
  [[new Error('Error: INVALID_CODE'), 'a', 'forget'], 'CR-A-FORG', 2, 4, /Engångskoden/],
  [['INVALID_REQUEST', 'loginActions', 'login', 2], 'IR-LOGI-LOGI', 2, 4, /tecken/],
  [
    [{ type: 'TOO_MANY_REQUESTS' }, 'loginActionsIndex', 'login'],
    'TMR-LOGI-LOGI',
    2,
    10,
    /Bra att/,
  ],
  [[{ type: 'USERNAME_ALREADY_TAKEN' }, 'user', 'x'], 'UAT-USER-X', 2, false, /upptaget/],
])('%p shows %s', async (report, code, layout, timed, text) => {
  await expect(globalStore.dispatch(errorCheck(report))).resolves.toBeTruthy();
  expect(prompt()).toMatchObject({ code, layout, timed, type: 'error' });
  expect(prompt()?.mess).toMatch(text);
  expect(globalStore.getState().life.loader).toBe(false);
});

// Jest spreads each row into arguments, so the last two rows pass a bare object and `undefined`,
// not a report. Even a known type shows nothing then.
test.each([
  [[new Failure(), 'a', 'b']],
  [[{ type: '' }, 'a', 'b']],
  [[null, 'a', 'b']],
  [{ type: 'UDID_MISMATCH' }],
  [undefined],
])('%p shows nothing', async (report) => {
  await expect(globalStore.dispatch(errorCheck(report))).resolves.toBe(false);
  expect(prompt()).toBeNull();
  // The loader stays, since `errorCheck` returns before it would hide it.
  expect(globalStore.getState().life.loader).toBe(true);
});

// The prompt only carries the order to sign out; `errorCheck` itself leaves the user in place.
test('the user stays signed in until the prompt has run out', async () => {
  signIn();
  await globalStore.dispatch(errorCheck([{ type: 'GEO_BLOCK' }, 'loginActionsIndex', 'login']));
  expect(prompt()).toMatchObject({ logout: true, closeable: false });
  expect(globalStore.getState().user.currentUserId).toBe('lo');
});

test.each([
  'INTERNAL_SERVER_ERROR',
  'NEVER_SEEN',
  'SCALING_SERVERS',
  'SERVICE_THROTTLED',
  'PHONE_TOO_MANY_REQUESTS',
  'EMAIL_TOO_MANY_REQUESTS',
])('%s covers the app for a moment only, and moves nobody aside', async (type) => {
  signIn();
  await globalStore.dispatch(errorCheck([{ type }, 'userActions', 'checkJuryGroupLock']));
  expect(prompt()).toMatchObject({ logout: false, closeable: true });
  // The matcher takes numbers only, so a prompt without a time limit (`false`) would fail here
  // too.
  expect(prompt()?.timed).toBeLessThanOrEqual(10);
});

// The buttons depend on the sign-in: without a viewer, the prompt takes its buttons from the error
// table.
test('whoever has gone on with another device can sign out, or stay', async () => {
  signIn();
  await globalStore.dispatch(errorCheck([{ type: 'UDID_MISMATCH' }, 'friendsActions', 'get']));
  expect(prompt()).toMatchObject({ logout: false, closeable: true, timed: 10 });
  const buttons = prompt()?.children || [];
  expect(buttons.map(({ text }) => text)).toEqual(['Logga ut', 'Avbryt']);
});

test.each([
  ['a banner', false],
  ['a prompt', true],
])('what fails again and again is told once in %s, until it is quiet', async (_, isPressing) => {
  // `tellOnce` remembers its keys for as long as the module lives, so each row needs an operation
  // of its own.
  const report: FailureReport = [{ type: 'DATABASE_ERROR' }, 'userActions', `read ${isPressing}`];
  const told = async () => {
    await globalStore.dispatch(tellOnce(report, isPressing));
    const banners = globalStore.getState().notice.stack;
    const isTold = isPressing ? !!prompt() && !banners.length : !!banners.length && !prompt();
    globalStore.dispatch(hidePrompt());
    globalStore.dispatch(clearAllNotices());
    return isTold;
  };
  expect([await told(), await told()]).toEqual([true, false]);
  // Eleven minutes exceed the ten of `AWHILE`, counted from the second call, which was silent but
  // still renewed the time.
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 11 * 60_000);
  expect(await told()).toBe(true);
  jest.restoreAllMocks();
});
