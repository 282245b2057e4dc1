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
  // Nobody knows that the viewer is still abroad.
  expect(getState().app.geoRestricted).toBe(false);
});
