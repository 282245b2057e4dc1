import { startFakeServices } from '@/app/testing/fakeServices';
import { updateTS } from '@/core/contest/appActions';
import type { Service } from '@/core/contest/appFiles';
import { startLoginOver } from '@/core/life/lifeActions';
import { globalStore } from '@/core/store/globalStore';
import { handDown } from '../handedDown';
import { checkClock } from './checkClock';

const EIGHT = Date.UTC(2026, 1, 28, 20);
const MINUTE = 60_000;

test('a login is due once when the phone’s clock has been set, and never for a service whose clock is wrong', () => {
  const noteLogin = (isOwed: boolean) =>
    void globalStore.dispatch(startLoginOver({ isOwed, isCutOff: false, refusal: null }));
  const oweLogin = jest.fn(() => () => noteLogin(true));
  handDown({ oweLogin });
  startFakeServices(() => ({}));
  const clock = jest.spyOn(Date, 'now');
  /**
   * A service answers at `time`, `took` milliseconds after the call. Its clock is off by `wrongBy`.
   * Returns how many logins have become due.
   */
  const answers = (service: Service, time: number, took = 500, wrongBy = 0) => {
    oweLogin.mockClear();
    checkClock(service, new Date(time + wrongBy).toUTCString(), Date.now() - took);
    return oweLogin.mock.calls.length;
  };
  const logIn = () => {
    globalStore.dispatch(updateTS(EIGHT));
    noteLogin(false);
  };
  clock.mockReturnValue(EIGHT + 2 * MINUTE);
  logIn();
  expect(answers('friends', EIGHT)).toBe(0);
  // The phone has slept, and reads this answer 20 minutes late. That doesn't mean that somebody has
  // set its clock.
  expect(answers('friends', EIGHT - 20 * MINUTE, 30 * MINUTE)).toBe(0);
  expect(answers('vote', EIGHT, 500, 5 * MINUTE)).toBe(1);
  logIn();
  expect(answers('vote', EIGHT, 500, 5 * MINUTE)).toBe(0);

  for (const set of [-60, 60]) {
    clock.mockReturnValue(EIGHT + set * MINUTE);
    expect(answers('friends', EIGHT)).toBe(1);
    // The answers of the other services show the same change, and mustn't ask for another login.
    for (const service of ['friends', 'quiz', 'prediction', 'account'] as const)
      expect(answers(service, EIGHT)).toBe(0);
    logIn();
    expect(answers('friends', EIGHT)).toBe(0);
  }
  checkClock('friends', undefined, Date.now());
  expect(oweLogin).not.toHaveBeenCalled();

  // Two machines of one service answer in turns, and their clocks differ. The app mustn't log in
  // again each time.
  let logins = 0;
  for (let call = 0; call < 50; call++) {
    logins += answers('vote', EIGHT, 500, call % 2 ? 0 : MINUTE);
    logIn();
  }
  expect(logins).toBeLessThan(5);
  clock.mockRestore();
});
