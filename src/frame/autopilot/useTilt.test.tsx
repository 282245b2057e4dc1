/*
 * Plays sensor readings into `useTilt` and watches whether the live TV opens and whether the
 * accelerometer runs. `start` signs in an adult and renders the hook with the global store, then
 * `offerLiveTv` makes the live TV available. Without that second call the hook doesn't listen to
 * the sensor.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { MemoryRouter, useNavigate } from 'react-router';

import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { changeLife } from '@/app/testing/phone/life';
import { phoneRests } from '@/app/testing/phone/phone';
import { measure, playedSensors } from '@/app/testing/phone/sensors';
import { getFeaturesSuccess } from '@/core/contest/appActions';
import { newVideoStarting } from '@/core/life/appEvents';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { unchecked } from '@/core/values/unchecked';
import { leaveLiveTv, openLiveTv } from '@/livetv/state/openLiveTv';
import { useTilt } from './useTilt';

const isRunning = () => playedSensors.running.has('Accelerometer');
const holdUpright = () => act(() => measure('Accelerometer', { x: 0, y: -1, z: 0 }));
const holdSideways = () => act(() => measure('Accelerometer', { x: -1, y: 0, z: 0 }));

const isOpen = () => !!globalStore.getState().life.chatoverlay;

function start() {
  startFakeServices(() => ({}));
  signIn('lo', { birthYear: 1990 });
  const wrapper = ({ children }: { children: ReactNode }) => (
    <MemoryRouter>
      <StoreProvider store={globalStore}>{children}</StoreProvider>
    </MemoryRouter>
  );
  // `useNavigate` is rendered beside the hook, so that the returned function moves the same router
  // from which `useTilt` reads its path.
  const { result } = renderHook(() => [useTilt(), useNavigate()] as const, { wrapper });
  return async (path: string) => {
    act(() => result.current[1](path));
    await phoneRests();
  };
}

function offerLiveTv() {
  const features = { daveviru: 1, seasons: [], programs: [] };
  act(() => void globalStore.dispatch(getFeaturesSuccess(unchecked(features))));
}

test('the sensor runs only where turning the phone opens or closes live TV', async () => {
  const go = start();
  expect(isRunning()).toBe(false);
  offerLiveTv();
  expect(isRunning()).toBe(true);
  await go('/groups/7');
  expect(isRunning()).toBe(false);

  await go('/feed');
  holdUpright();
  holdSideways();
  expect(isOpen()).toBe(true);
  // On this screen, turning the phone doesn't open the live TV, but must still close it.
  await go('/groups/7');
  // The sensor still runs here because the live TV was opened by a turn, which `mayClose`
  // remembers. Once it closes, nothing is left to listen for.
  holdUpright();
  expect(isOpen()).toBe(false);
  expect(isRunning()).toBe(false);
});

test('live TV that is opened by hand stays open, however the phone lay at the one before', async () => {
  const go = start();
  offerLiveTv();
  holdUpright();
  holdSideways();
  await go('/groups/7');
  // Closing by hand makes `pause` forget the turn. If it were remembered, the hook would listen
  // again after the next opening, and holding the phone upright could close the live TV.
  act(() => void globalStore.dispatch(leaveLiveTv()));
  act(() => void globalStore.dispatch(openLiveTv()));
  holdSideways();
  holdUpright();
  expect(isOpen()).toBe(true);
});

test('a film may fill an Android phone’s screen after live TV was closed by hand', () => {
  start();
  offerLiveTv();
  holdUpright();
  holdSideways();
  expect(isOpen()).toBe(true);
  act(() => void globalStore.dispatch(leaveLiveTv()));
  holdUpright();
  const stop = jest.fn();
  newVideoStarting.add(stop);
  // Going to the background calls `leave`, which stops the videos only while the live TV is open.
  // Here it is closed already, so `stop` must not be called.
  act(() => changeLife('background'));
  expect(stop).not.toHaveBeenCalled();
});
