/*
 * Begins an e-mail sign-in, moves the clock, restarts the services from the stored user, and
 * checks on which step `useSteps` then opens.
 */
import { renderHook } from '@testing-library/react-native';

import { readSlice } from '@/app/store/readSlice';
import { startFakeServices } from '@/app/testing/fakeServices';
import { globalStore } from '@/core/store/globalStore';
import type { RootState } from '@/core/store/RootState';
import { StoreProvider } from '@/core/store/StoreProvider';
import { Step } from '../state/Step';
import { setStep } from '../state/tmpUserActions';
import { LoginEmail } from '../state/ways/emailSignIn';
import { useSteps } from './useSteps';

const MINUTE = 60_000;

afterEach(() => jest.useRealTimers());

// The limit in `useSteps` is 60 minutes: 59 still lead to the code, 61 to the choice of method.
// Without `secretAt` the age counts from 1970, so one minute is already too late.
test.each<[string, number, object, Step]>([
  ['within the hour', 59, {}, Step.emailCode],
  ['later', 61, {}, Step.method],
  ['after an update from a version that kept no time', 1, { secretAt: undefined }, Step.method],
])('a sign-in that waits for a code, taken up %s', async (_, minutes, changes, step) => {
  // Fake timers also hold `Date` still, so the jump below is the only time that passes.
  jest.useFakeTimers();
  startFakeServices(() => ({}));
  await globalStore.dispatch(LoginEmail('lo@kvintora.example'));
  globalStore.dispatch(setStep(Step.emailCode));
  const { user } = globalStore.getState().tmpUser;

  jest.setSystemTime(Date.now() + minutes * MINUTE);
  // Going through JSON, as saved data would, drops a `secretAt` that is undefined.
  const stored = JSON.parse(JSON.stringify({ user: { ...user, ...changes } }));
  startFakeServices(() => ({}), { tmpUser: readSlice('tmpUser', stored) } as Partial<RootState>);
  const { result } = renderHook(useSteps, { wrapper: StoreProvider });
  expect(result.current.step).toBe(step);
});
