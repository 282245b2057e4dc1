/*
 * Mounts `AfterStart` during a login that got no answer, then lets logins be answered and cut off
 * in turns, and counts how often the loading begins.
 */
import { act, render } from '@testing-library/react-native';

import { startLoginOver } from '@/core/life/lifeActions';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { signIn, startFakeServices } from '../testing/fakeServices';
import { AfterStart } from './AfterStart';
import { makeIdleRequests } from './idleRequests';

// The promise of this thunk never settles, so `isIdle` stays false and neither `Onboarding` nor
// `fetchRobots` takes part.
jest.mock('./idleRequests', () => ({
  makeIdleRequests: jest.fn(() => () => new Promise(() => {})),
}));

test('what runs after the start begins once, though the login is silent and refused in turns', async () => {
  startFakeServices(() => ({}));
  signIn();
  const login = (isCutOff: boolean) =>
    act(() => void globalStore.dispatch(startLoginOver({ isOwed: true, isCutOff, refusal: null })));
  await login(true);
  render(
    <StoreProvider>
      <AfterStart />
    </StoreProvider>,
  );
  expect(makeIdleRequests).not.toHaveBeenCalled();
  // The first false sets `hasBegun`, and no later turn may undo that.
  for (const isCutOff of [false, true, false, true, false]) await login(isCutOff);
  expect(makeIdleRequests).toHaveBeenCalledTimes(1);
});
