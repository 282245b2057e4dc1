/*
 * Each row sets a known `tsDiff`, lets a mocked call take `took` ms, and checks how far the
 * corrected value ends up from the phone's real lead, `ahead`. `written` says when during the call
 * the server wrote its time.
 */
import { startFakeServices } from '@/app/testing/fakeServices';
import { updateTS } from '@/core/contest/appActions';
import { globalStore } from '@/core/store/globalStore';
import { setClock } from './setClock';

const { dispatch, getState } = globalStore;
const SLOW = 20_000;
const HOUR = 3_600_000;

test.each([
  ['nearly right, and the time comes from the end of a slow call', 0, -300, SLOW, SLOW, 0],
  ['nearly right, and the time comes from the beginning', 0, 300, SLOW, 0, 0],
  ['nearly right, and the time comes from between', 0, 300, SLOW, SLOW / 2, 300],
  ['wrong, but nearly known from an earlier call', HOUR, HOUR - 50, SLOW, SLOW, 0],
  ['wrong by seconds', 0, 3000, 200, 200, 100],
  ['wrong by hours, and the call is slow', 0, -2 * HOUR, SLOW, SLOW, SLOW / 2],
  ['right again, after it was wrong', HOUR, 0, 200, 0, 100],
])('the phone’s clock is %s', (_, known, ahead, took, written, leeway) => {
  startFakeServices(() => ({}));
  const begun = Date.now();
  const clock = jest.spyOn(Date, 'now').mockReturnValue(begun);
  dispatch(updateTS(begun - known));
  clock.mockReturnValue(begun + took);
  // Row five: 2800 is the nearest possible lead, further off than the 200 ms call. The halfway
  // guess gives 2900, within 100 of 3000.
  dispatch(setClock(begun - ahead + written, begun));
  clock.mockRestore();
  expect(Math.abs(getState().app.tsDiff - ahead)).toBeLessThanOrEqual(leeway);
});
