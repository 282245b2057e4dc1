import { signIn, startFakeServices, type SentRequest } from '@/app/testing/fakeServices';
import { pass } from '@/app/testing/waiting';
import { userLoggedOut } from '@/backend/user/userEvents';
import { globalStore } from '@/core/store/globalStore';
import { checkForAchievements } from '@/rewards/state/achievements';
import { getUserHistory, getUserPrediction as fetchOwn } from './fetchPredictions';
import { getUserPredictionsSuccess } from './predictionActions';
import { pickSong, saveLocalPrediction } from './saveLocalPrediction';
import { getUserPrediction } from './selectors';
import { placesOf } from './slots';
import { heatState, PICKS } from './testHeat';

jest.mock('@/rewards/state/achievements', () => ({
  checkForAchievements: jest.fn(() => async () => null),
}));

const { dispatch, getState } = globalStore;
const SUCCESS = { sealed: { status: 'success' } };
const COMPLETE = placesOf(PICKS);

let sent: SentRequest[];
/** The answer to each call by its name, and its delay in milliseconds. */
let answers: Record<string, [answer: object, delay?: number]>;

const nameOf = ({ url }: SentRequest) => url.split('/').at(-1) ?? '';
const calls = () => sent.map(nameOf);
const stored = () => Object.values(getUserPrediction(getState(), 3));
const pick = (place: number, song: number) => void dispatch(pickSong(3, place, song));
const has = (picks: number[]) => dispatch(getUserPredictionsSuccess('lo', { 3: placesOf(picks) }));

beforeEach(() => {
  jest.useFakeTimers();
  answers = {};
  sent = startFakeServices(async (request) => {
    const [answer, delay = 0] = answers[nameOf(request)] ?? [SUCCESS];
    await new Promise((resolve) => setTimeout(resolve, delay));
    return answer;
  }, heatState());
  signIn('lo');
});

afterEach(() => {
  dispatch(userLoggedOut());
  jest.useRealTimers();
});

test('a list with holes is no complete prediction', async () => {
  const picks: number[] = [];
  picks[6] = 307;
  await dispatch(saveLocalPrediction(3, picks, false));
  expect(await dispatch(saveLocalPrediction(99, PICKS, false))).toBeNull();
  expect([stored()[6], calls()]).toEqual([307, []]);
});

test.each([
  ['is taken', SUCCESS, 307],
  ['is refused', { status: 400, body: { type: 'VOTING_CLOSED' } }, undefined],
  ['gets nonsense', { sealed: ['success'] }, undefined],
  ['gets no answer', new Error('gone'), undefined],
])('the last pick that %s', async (_, answer, kept) => {
  answers.set = [answer];
  jest.mocked(checkForAchievements).mockClear();
  has(PICKS.slice(0, 6));
  pick(7, 307);
  await pass(10);
  expect(stored()[6]).toBe(kept);
  expect(getState().life.prompt).toBeFalsy();
  expect(jest.mocked(checkForAchievements).mock.calls).toEqual(
    kept ? [[{ cid: 3 }, 'prediction']] : [],
  );
});

test('only the change that breaks a prediction starts the two seconds', async () => {
  has(PICKS);
  pick(7, 301);
  await pass(1500);
  pick(2, 302);
  await pass(490);
  expect(calls()).toEqual([]);
  await pass(5000);
  expect(sent.map(({ body }) => body)).toEqual([expect.objectContaining({ cid: 3 })]);
  expect(calls()).toEqual(['delete']);
});

test('completing it within them sends it again, and withdraws nothing', async () => {
  has(PICKS);
  pick(7, 301);
  await pass(1500);
  pick(1, 307);
  await pass(5000);
  expect([calls(), stored()[0]]).toEqual([['set'], 307]);
});

test.each([
  ['is withdrawn', [], ['set', 'delete'], false],
  ['gives way to a complete one', [307], ['set', 'set'], 307],
])('an acceptance that comes after a later change %s', async (_, more, expected, first) => {
  answers.set = [SUCCESS, 5000];
  has(PICKS.slice(0, 6));
  pick(7, 307);
  pick(7, 301);
  for (const song of more) pick(1, song);
  await pass(4990);
  expect(calls()).toEqual(['set']);
  await pass(20);
  expect(stored()[0]).toBe(false);
  await pass(10_000);
  expect([calls(), stored()[0]]).toEqual([expected, first]);
});

test('a call without an answer holds the next one back for 30 seconds only', async () => {
  answers.set = [SUCCESS, 600_000];
  has(PICKS.slice(0, 6));
  pick(7, 307);
  await pass(10);
  answers = {};
  pick(7, 307);
  await pass(29_000);
  expect(calls()).toEqual(['set']);
  await pass(1100);
  expect([calls(), stored()]).toEqual([['set', 'set'], PICKS]);
});

test('what waits is dropped when its viewer leaves, and no answer is stored for the next', async () => {
  answers.set = [SUCCESS, 5000];
  has(PICKS);
  pick(7, 307);
  pick(6, 306);
  pick(7, 301);
  await pass(10);
  dispatch(userLoggedOut());
  signIn('otto');
  await pass(60_000);
  expect([calls(), stored()]).toEqual([['set'], []]);
});

test.each([
  ['"get" that left before', 'get'],
  ['a login', 'login'],
])('%s does not bring back what is withdrawn', async (_, by) => {
  answers.get = [{ sealed: { 3: COMPLETE, score: { total: 5 } } }, 4000];
  has(PICKS);
  if (by === 'get') void dispatch(fetchOwn());
  pick(7, 301);
  if (by === 'login') has(PICKS);
  await pass(5000);
  expect(stored()[0]).toBe(false);
});

test('an answer of the wrong shape is a failed call; the history is kept unread', async () => {
  answers = {
    get: [{ sealed: { 3: { 1: {} }, score: { total: 5 } } }],
    history: [{ sealed: { any: 1 } }],
  };
  void dispatch(fetchOwn());
  void dispatch(getUserHistory());
  await pass(10);
  expect(getState().predictions).toMatchObject({ history: { lo: { any: 1 } } });
  expect(getState().predictions.scores).toEqual({});
  expect(getState().life.prompt).toMatchObject({ code: expect.stringMatching(/-PRED-USER$/) });
});
