/*
 * Runs the thunks of the settings against the app's real store, with fake services in place of the
 * network. A test chooses the replies, signs a viewer in, dispatches a change, and then reads the
 * user record, the prompt, the warnings or the sent requests. The store is shared by the tests, so
 * they sign in again to set the fields they depend on. Many cases check what the viewer sees when
 * a reply is lost, refused or unreadable.
 */
import { signIn, startFakeServices, type SentRequest } from '@/app/testing/fakeServices';
import { playedMessages } from '@/app/testing/phone/messages';
import { currentUser } from '@/backend/user/currentUser';
import { profileUpdated } from '@/backend/user/userEvents';
import { connectionState } from '@/core/life/lifeActions';
import type { Thunk } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import { sendSurveyAnswers } from './sendSurveyAnswers';
import { updateProfile } from './updateProfile';
import * as actions from './userActions';

/**
 * Jest moves `jest.mock` above this line and lets its factory use outer variables whose names
 * begin with `mock`. The factory reads this one only inside a function, so it has its value by
 * then.
 */
const mockReported = jest.fn();
jest.mock('@/rewards/state/achievements', () => ({
  checkForAchievements: (...given: unknown[]) => {
    mockReported(...given);
    return async () => undefined;
  },
}));
beforeEach(() => mockReported.mockClear());

const { dispatch } = globalStore;
const me = () => currentUser(globalStore.getState())!;
const prompt = () => globalStore.getState().life.prompt;
const warnings = () => globalStore.getState().notice.stack.map(({ mess }) => mess);

const profile = { userId: 'lo', username: 'Nova', jury: 4, profile: { color: '#fff' } };

/**
 * Signs Lo in, and starts stand-ins for the services. The profile service answers with
 * `profileAnswer`.
 */
function start(profileAnswer: object | Error = { body: profile }) {
  const sent = startFakeServices(({ url, body }: SentRequest) => {
    // Tested first, so that a demographic request gets its own body back, whatever `profileAnswer`
    // is.
    if (url.includes('demographic')) return { body };
    if (url.startsWith('https://palvo')) return profileAnswer;
    return url.startsWith('https://account') ? { sealed: { status: 'success' } } : {};
  });
  signIn('lo', { username: 'Lo', postal_code: '11122', accounts: [] });
  return sent;
}

test('each field goes to the service that keeps it, and all are stored together', async () => {
  const sent = start();
  await dispatch(
    updateProfile({
      username: 'Nova',
      favoriteSong: 'Regnbron',
      voteVisible: false,
      gender: 'annat',
      postal_code: '',
      profileStyle: [1, 2, 3],
    }),
  );
  const udid = globalStore.getState().app.deviceID;
  // The empty postal code goes only to `/set-profiledata`: the demographic call takes truthy
  // values, while the other one leaves out just `undefined`. `false` is sent as '0', and the array
  // as '[1,2,3]'.
  expect(sent.map(({ url, body }) => [url.replace(/^.*example/, ''), body])).toEqual([
    ['/users/me/profile', { username: 'Nova' }],
    ['/users/me/demographic', { demographics: [{ prop: 'gender', value: 'annat' }] }],
    [
      '/set-profiledata',
      {
        favoriteSong: 'Regnbron',
        voteVisible: '0',
        gender: 'annat',
        postal_code: '',
        profileStyle: '[1,2,3]',
        udid,
      },
    ],
  ]);
  // `submitChanges` dispatches the texts it sent, such as '0' and '[1,2,3]', yet the store must
  // hold a boolean and an array. `profileColor` wasn't changed here; it comes from the profile
  // service's reply.
  expect(me()).toMatchObject({
    username: 'Nova',
    favoriteSong: 'Regnbron',
    voteVisible: false,
    gender: 'annat',
    postal_code: '',
    profileStyle: [1, 2, 3],
    profileColor: '#fff',
  });
  expect(mockReported).toHaveBeenCalledWith({}, 'profile');
});

test('what matters on this device alone is sent nowhere', async () => {
  playedMessages.permission = 0;
  const sent = start();
  // The text '0' is truthy, so `updateProfile` stores the topics and runs `handleNotifications`.
  // `tiltAvail` is compared with `undefined`, so `false` is stored too.
  await dispatch(updateProfile({ tiltAvail: false, pushTopics: '0' }));
  expect(sent).toEqual([]);
  expect(me().tiltAvail).toBe(false);
  expect(globalStore.getState().app.pushTopics).toBe('0');
});

test.each([
  ['the service fails', { status: 500 }, 'UN-USER-UPDA'],
  ['there is no connection', new TypeError('Failed to fetch'), undefined],
])('a name stays as it was when %s', async (_what, answer, code) => {
  start(answer);
  await dispatch(updateProfile({ username: 'Nova' }));
  expect(me().username).toBe('Lo');
  // Without an answer no prompt opens, and the code is then undefined.
  expect(prompt()?.code).toBe(code);
  expect(mockReported).not.toHaveBeenCalled();
});

test.each([{ status: 503 }, new TypeError('Failed to fetch')])(
  'a style that fails to save says so, and stays as it was',
  async (answer) => {
    startFakeServices(() => answer);
    signIn('lo', { profileStyle: [0, 0, 0] });
    expect(await dispatch(updateProfile({ profileStyle: '[1,1,1]' }))).toBe(false);
    expect(me().profileStyle).toEqual([0, 0, 0]);
    // Either a prompt or a warning must appear, but not both: `updateProfile` dispatches
    // `notSaved` only if `tellProfileFailure` has shown nothing.
    expect([prompt(), ...warnings()].filter(Boolean)).toHaveLength(1);
  },
);

test('a taken name is for the calling screen to tell', async () => {
  start({ status: 409, body: { type: 'USERNAME_ALREADY_TAKEN' } });
  const change = dispatch(updateProfile({ username: 'Nova' }));
  await expect(change).rejects.toMatchObject({ type: 'USERNAME_ALREADY_TAKEN' });
  // `updateProfile` throws for a taken name before it gets to `tellProfileFailure`.
  expect(prompt()).toBeNull();
});

test('another e-mail address counts once it is confirmed', async () => {
  start();
  const phone = { type: 'phone', value: '07', verified: true };
  const email = { type: 'email', value: 'old', verified: false };
  dispatch(profileUpdated({ email: 'old', accounts: [email, phone, { ...email, value: 'new' }] }));
  await dispatch(actions.changeUserEmail('new'));
  expect(me().email).toBe('old');
  await dispatch(actions.confirmValidation('new', '123456'));
  expect(me().email).toBe('new');
  const confirmed = { type: 'email', value: 'new', verified: true };
  // The first e-mail entry, at place 0, takes the new address and counts as verified. The second,
  // at place 2, is dropped, and the phone stays.
  expect(me().accounts).toEqual([confirmed, phone]);
  // With no e-mail entry to replace, the confirmed address is added at the end of the list.
  dispatch(profileUpdated({ accounts: [phone] }));
  await dispatch(actions.confirmValidation('new', '123456'));
  expect(me().accounts).toEqual([phone, confirmed]);

  startFakeServices(() => ({ status: 409, body: { type: 'EMAIL_ALREADY_EXISTS' } }));
  signIn();
  await expect(dispatch(actions.changeUserEmail('x'))).rejects.toMatchObject({
    type: 'EMAIL_ALREADY_EXISTS_CHANGE',
  });
  // The first part matches the initials of the renamed type, the others the first letters of
  // 'userActions' and 'changeUserEmail'.
  expect(prompt()?.code).toBe('EAEC-USER-CHAN');
});

test.each([
  ['', 200, 'new'],
  [' when its answer was lost', 400, 'new'],
  [' only if the code is right', 400, 'old'],
])('after a restart the account tells which address is confirmed%s', async (_, status, value) => {
  const accounts = [{ type: 'email', value, verified: true }];
  // The GET reads the account's addresses, and the other requests get the reply to the code. With
  // status 400, only the address that is read can tell a lost answer from a wrong code: 'new'
  // differs from the stored 'old', so the change has happened.
  startFakeServices(({ method }) =>
    method === 'GET' ? { body: { accounts } } : { status, body: { type: 'INVALID_CODE' } },
  );
  signIn('lo', { email: 'old', accounts: [{ type: 'email', value: 'old', verified: true }] });
  const isRefused = await dispatch(actions.confirmValidation(false, '123456')).then(
    () => false,
    () => true,
  );
  expect(isRefused).toBe(value === 'old');
  expect(me()).toMatchObject({ email: value, accounts });
});

test('the viewer group can be changed once', async () => {
  const sent = startFakeServices(() => ({ sealed: { birthDate: 2006, jury: 3 } }));
  signIn('lo', { birthYear: 1992, birthDate: 1992, jury: 4 });
  await dispatch(actions.changeBirthDate(2006));
  expect(sent[0].body).toMatchObject({ birthDate: 2006 });
  // `changeBirthDate` takes the refresh token out of the user record before it sends the rest.
  expect(sent[0].body).not.toHaveProperty('refreshToken');
  expect(me()).toMatchObject({ birthDate: 2006, jury: 3, birthYear: 1992 });
  expect(globalStore.getState().life.juryLock).toEqual({ lockChecked: true, isLocked: true });
});

// None of these bodies holds usable fields, so the app falls back on what it sent. For the year
// 1950, `juryNumber` gives group 7.
test.each<[string, () => Thunk<Promise<unknown>>, () => unknown, unknown]>([
  ['a name', () => updateProfile({ username: 'Nova' }), () => me().username, 'Nova'],
  ['a place', () => updateProfile({ postal_code: '41122' }), () => me().postal_code, '41122'],
  ['a song', () => updateProfile({ favoriteSong: 'Snö' }), () => me().favoriteSong, 'Snö'],
  ['a year', () => actions.changeBirthDate(1950), () => [me().birthDate, me().jury], [1950, 7]],
  ['an address', () => actions.confirmValidation('a@b.se', '1'), () => me().email, 'a@b.se'],
])('%s is changed, whatever is answered', async (_what, change, read, changed) => {
  for (const body of ['', 'OK', 'null']) {
    startFakeServices(() => ({ body }));
    // Each round starts from the old name and an empty account list again. Otherwise the result of
    // the round before could make the next one pass.
    signIn('lo', { username: 'Lo', accounts: [] });
    await dispatch(change());
    expect([read(), prompt()]).toEqual([changed, null]);
  }
});

test.each([
  ['is confirmed by plain text', { body: 'OK' }, true],
  ['gets no receipt', new TypeError('Failed to fetch'), true],
  ['is refused', { status: 400 }, false],
])('a survey that %s', async (_what, answer, isSent) => {
  startFakeServices(() => answer);
  signIn();
  // `sendSurveyAnswers` counts a lost reply as sent only if the phone was online when the call
  // began.
  dispatch(connectionState(true));
  const sent = await dispatch(sendSurveyAnswers('12', { q1: 1 })).catch(() => false);
  expect(sent).toBe(isSent);
});

const LOST = new TypeError('Failed to fetch');
const LOCKED = { sealed: { juryLock: true } };
// In the last case the locked reply is what leads to a new login. When the answer to the change
// itself is lost, the login follows even if the lock can't be read.
test.each<[string, object | Error, object]>([
  ['whose answer is lost', LOST, LOCKED],
  ['whose answer is lost, and the next too', LOST, { status: 500 }],
  ['that another press has made', { status: 400, body: { type: 'JURY_LOCKED' } }, LOCKED],
])('a change of the viewer group %s shows what the service has', async (_, answer, lock) => {
  startFakeServices(({ url }) => {
    if (url.endsWith('/birthdate')) return answer;
    if (url.endsWith('/checkjurylock')) return lock;
    return url.endsWith('/login') ? { sealed: { birthDate: 2006, jury: 3 } } : { status: 404 };
  });
  signIn('lo', { jury: 4, birthDate: 1990 });
  await dispatch(actions.changeBirthDate(2006));
  // The login brings the birth year 2006, which equals the requested one. `changeBirthDate`
  // therefore sets the lock and shows no failure, also when the lock check got status 500.
  expect([me().jury, globalStore.getState().life.juryLock.isLocked]).toEqual([3, true]);
  expect(prompt()).toBeNull();
});

test('a change of the viewer group that never arrives says so', async () => {
  // The empty replies say that nothing is locked and bring no new birth year. So 1990 still
  // differs from 2006, and the viewer is told that the change wasn't saved.
  startFakeServices(({ url }) => (url.endsWith('/birthdate') ? LOST : { sealed: {} }));
  signIn('lo', { jury: 4, birthDate: 1990 });
  await dispatch(actions.changeBirthDate(2006));
  expect(me().jury).toBe(4);
  expect(warnings()).toEqual([expect.stringContaining('Försök igen')]);
});
