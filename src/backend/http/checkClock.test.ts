import { startFakeServices } from '@/app/testing/fakeServices';
import { updateTS } from '@/core/contest/appActions';
import { globalStore } from '@/core/store/globalStore';
import { handDown } from '../handedDown';
import { checkClock } from './checkClock';

const EIGHT = Date.UTC(2026, 1, 28, 20);
const MINUTE = 60_000;

test('a login is due once when the phone’s clock has been set, and never for a service whose clock is wrong', () => {
  const oweLogin = jest.fn(() => () => {});
  handDown({ oweLogin });
  startFakeServices(() => ({}));
  const clock = jest.spyOn(Date, 'now');
  /** A service answers at this time, a while after it was asked. Returns how many logins are due. */
  const answers = (service: 'friends' | 'vote', time: number, took = 500, wrongBy = 0) => {
    oweLogin.mockClear();
    checkClock(service, new Date(time + wrongBy).toUTCString(), Date.now() - took);
    return oweLogin.mock.calls.length;
  };
  clock.mockReturnValue(EIGHT + 2 * MINUTE);
  globalStore.dispatch(updateTS(EIGHT));
  expect(answers('friends', EIGHT)).toBe(0);
  // It came while the phone was in a pocket.
  expect(answers('friends', EIGHT - 20 * MINUTE, 30 * MINUTE)).toBe(0);
  expect(answers('vote', EIGHT, 500, 5 * MINUTE)).toBe(1);
  expect(answers('vote', EIGHT, 500, 5 * MINUTE)).toBe(0);

  for (const set of [-60, 60]) {
    clock.mockReturnValue(EIGHT + set * MINUTE);
    expect(answers('friends', EIGHT)).toBe(1);
    expect(answers('friends', EIGHT)).toBe(0);
    globalStore.dispatch(updateTS(EIGHT));
    expect(answers('friends', EIGHT)).toBe(0);
  }
  checkClock('friends', undefined, Date.now());
  expect(oweLogin).not.toHaveBeenCalled();

  // Two machines whose clocks differ answer in turns.
  let logins = 0;
  for (let call = 0; call < 50; call++)
    logins += answers('vote', EIGHT, 500, call % 2 ? 0 : MINUTE);
  expect(logins).toBeLessThan(5);
  clock.mockRestore();
});
