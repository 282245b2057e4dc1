/*
 * Runs the main loop on fake timers against a fake service, to check that the trophy rules are
 * read again once an hour has passed, and not sooner.
 */
import { startMainLoop } from '@/app/loop/mainLoop';
import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { pass } from '@/app/testing/waiting';
import { getSettingsSuccess } from '@/core/contest/appActions';
import { setAppReady, startStopLife } from '@/core/life/lifeActions';
import { globalStore } from '@/core/store/globalStore';

afterEach(() => jest.useRealTimers());

test('an app that stays in memory has the rules of a new season an hour after the last', async () => {
  jest.useFakeTimers();
  const { dispatch, getState } = globalStore;
  let v = 5;
  const sent = startFakeServices(({ url }) => {
    if (url.includes('/set.json')) return { body: { v } };
    if (!url.includes('/set_settings_')) return { status: 500 };
    return { body: { translation: { v, seasonal_trophies: { [v]: { '1_pred': 31 } } } } };
  });
  dispatch(getSettingsSuccess({ settings: { metadata: 'https://metadata.example' } }));
  signIn();
  dispatch(setAppReady(true));
  const stop = startMainLoop(globalStore);
  // Leaves the app for some minutes, comes back, and returns how often the version file has been
  // requested since the test began.
  const readings = async (minutes: number) => {
    dispatch(startStopLife(false));
    await pass(minutes * 60_000);
    dispatch(startStopLife(true));
    await pass(1000);
    return sent.filter(({ url }) => url.includes('/set.json')).length;
  };
  expect(await readings(1)).toBe(1);
  v = 6;
  expect(await readings(50)).toBe(1);
  // The last reading was about 50 minutes old at the return before, and is about 65 minutes old
  // now.
  expect(await readings(15)).toBe(2);
  // New seasonal rules replace the old ones as a whole, so season 5 is gone.
  expect(getState().trophies.external.seasonal).toEqual({ 6: { '1_pred': 31 } });
  stop();
});
