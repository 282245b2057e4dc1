/*
 * Runs the start-up thunk against faked services and a faked clock, and reads the outcome from the
 * global store. The first test stores terms and a season beforehand, then lets the services hang
 * or lose their calls. The second has no stored terms and gets only bad answers for them. Both
 * leave the start-up unawaited, because it waits for a clock that only the test moves.
 */
import {
  getGeoRestriction,
  getStateSuccess,
  setKvintoTerms,
  setTerms,
} from '@/core/contest/appActions';
import { globalStore } from '@/core/store/globalStore';
import { backgroundLogin } from '@/signin/state/session/backgroundLogin';
import { signIn, startFakeServices } from '../testing/fakeServices';
import { BrokenLine } from '../testing/phone/calls';
import { getStaticData } from './startup';

const { dispatch, getState } = globalStore;

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each<[string, () => Error | Promise<never>]>([
  ['waits for each silent service in turn', () => new Promise(() => {})],
  ['speaks of no connection only because calls are lost', () => new BrokenLine()],
])('a start with everything stored never %s', async (_, answer) => {
  startFakeServices(answer);
  const terms = { version: 1, elements: [{ type: 'p', content: 'x' }] };
  dispatch(setTerms({ tavo: terms }));
  dispatch(setKvintoTerms({ kvinto: terms }));
  // The stored season makes `isKnown` true in `getStaticData`, so it waits only briefly for the
  // state file. Otherwise a silent service would hold up the start for ever.
  dispatch(getStateSuccess({ c: { s: 5 } }));
  dispatch(getGeoRestriction(true));
  signIn();
  const begun = Date.now();
  void dispatch(getStaticData()).then(() => dispatch(backgroundLogin()));
  while (!getState().life.appReady) {
    await jest.advanceTimersByTimeAsync(100);
    expect(getState().life.isConnected).toBe(true);
  }
  expect(Date.now() - begun).toBeLessThanOrEqual(11_000);
  expect(getState().life).toMatchObject({ appLoading: false, prompt: null });
  // Nobody has answered whether the viewer is still abroad, so they count as at home.
  expect(getState().app.geoRestricted).toBe(false);
});

test('a first start speaks of no connection only until a service answers, even with a refusal', async () => {
  // The first call for the terms is lost. The null body then stays in the list and answers every
  // later call, which ends the repeats in `whenConnected`.
  const answers = [new TypeError('Network request failed'), { body: null }];
  startFakeServices(({ url }) => {
    if (url.includes('/terms')) return answers.length > 1 ? answers.shift()! : answers[0];
    return { body: { settings: { ...getState().app.settings, year: 1 } } };
  });
  void dispatch(getStaticData());
  await jest.advanceTimersByTimeAsync(100);
  expect(getState().life).toMatchObject({ isConnected: false, prompt: null });
  await jest.advanceTimersByTimeAsync(60_000);
  expect(getState().life).toMatchObject({ isConnected: true, prompt: { code: 'UN-STAT-TERM' } });
});
