/*
 * Checks how a scanned code that the trophy rules on the device lack gets its welcome later. The
 * test dispatches the code to the global store, answers requests from fake services and moves a
 * fake clock on. The count of notices in the store shows whether the code has taken effect.
 */
import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { pass } from '@/app/testing/waiting';
import { getSettingsSuccess, getStateSuccess } from '@/core/contest/appActions';
import { globalStore } from '@/core/store/globalStore';
import { unchecked } from '@/core/values/unchecked';
import { getLineupSuccess } from '@/lineup/state/lineupSlice';
import { lineupFile } from '@/lineup/state/testSeason';
import { takeCode } from './unlockCheckin';

const { dispatch, getState } = globalStore;

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a code counts once its rule is there, also if the file comes after its version', async () => {
  let isThere = false;
  // `unlockCheckin` looks under the season, then under `${competitionNr}_QR`, so this is the arena
  // code of competition 1 in season 5. Its five characters are the fewest accepted.
  const translation = { v: 2, seasonal_trophies: { 5: { '1_QR': 'ARENA' } } };
  startFakeServices(({ url }) => {
    if (url.includes('/set.json')) return { body: { v: 2 } };
    if (url.includes('/set_settings_2.json') && isThere) return { body: { translation } };
    return { status: 404 };
  });
  dispatch(getSettingsSuccess(unchecked({ settings: { metadata: 'https://files.example' } })));
  dispatch(getStateSuccess(unchecked({ c: { s: 5, c: 1 } })));
  dispatch(getLineupSuccess(lineupFile()));
  signIn('lo', { birthYear: 1990 });
  const welcomes = () => getState().notice.stack.length;
  dispatch(takeCode('ARENA'));
  await pass(3000);
  expect(welcomes()).toBe(0);
  isThere = true;
  await pass(30_000);
  expect(welcomes()).toBe(1);
});
