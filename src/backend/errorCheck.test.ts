import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { showLoader } from '@/core/life/lifeActions';
import { globalStore } from '@/core/store/globalStore';
import { Failure } from '@/core/values/failures';
import { errorCheck } from './errorCheck';

beforeEach(() => {
  startFakeServices(() => ({}));
  globalStore.dispatch(showLoader());
});

const prompt = () => globalStore.getState().life.prompt;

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

test.each([
  [[new Failure(), 'a', 'b']],
  [[{ type: '' }, 'a', 'b']],
  [[null, 'a', 'b']],
  [{ type: 'UDID_MISMATCH' }],
  [undefined],
])('%p shows nothing', async (report) => {
  await expect(globalStore.dispatch(errorCheck(report))).resolves.toBe(false);
  expect(prompt()).toBeNull();
  expect(globalStore.getState().life.loader).toBe(true);
});

test('the user stays signed in until the prompt has run out', async () => {
  signIn();
  await globalStore.dispatch(errorCheck([{ type: 'GEO_BLOCK' }, 'loginActionsIndex', 'login']));
  expect(prompt()).toMatchObject({ logout: true, closeable: false });
  expect(globalStore.getState().user.currentUserId).toBe('lo');
});

test.each([
  [{ type: 'INTERNAL_SERVER_ERROR' }, false],
  [new SyntaxError('Unexpected token <'), false],
  [{ type: 'UDID_MISMATCH' }, true],
])('a prediction that fails with %p sets the viewer aside: %p', async (failure, logout) => {
  await globalStore.dispatch(errorCheck([failure, 'predictionsActions', 'getUserPrediction']));
  expect(prompt()).toMatchObject({ logout });
});
