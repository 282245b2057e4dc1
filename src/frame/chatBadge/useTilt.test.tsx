/*
 * Follows `useTilt` through a change of features, of path and of the phone's orientation, and
 * checks after each whether it still listens to the sensor.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { MemoryRouter, useNavigate } from 'react-router';

import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { getFeaturesSuccess } from '@/core/contest/appActions';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { unchecked } from '@/core/values/unchecked';
import { orientation } from '@/device/screen/orientation';
import type { Orientation } from '@/device/screen/orientation.types';
import { useTilt } from './useTilt';

jest.mock('@/device/screen/orientation', () => ({ orientation: { lock() {}, subscribe() {} } }));

/**
 * Set while the hook is subscribed and undefined otherwise, so it tells whether the sensor runs.
 */
let listener: ((to: Orientation) => void) | undefined;

test('the sensor runs only where turning the phone opens or closes live TV', () => {
  jest.spyOn(orientation, 'subscribe').mockImplementation((hear) => {
    listener = hear;
    return () => (listener = undefined);
  });
  startFakeServices(() => ({}));
  signIn('lo', { birthYear: 1990 });
  const wrapper = ({ children }: { children: ReactNode }) => (
    <MemoryRouter>
      <StoreProvider store={globalStore}>{children}</StoreProvider>
    </MemoryRouter>
  );
  // Both hooks run in one component, so that `go` moves the same router that `useTilt` reads.
  const { result } = renderHook(() => [useTilt(), useNavigate()] as const, { wrapper });
  const go = (path: string) => act(() => result.current[1](path));
  const isOpen = () => !!globalStore.getState().life.chatoverlay;

  // Live TV isn't among the features yet, so turning the phone has nothing to open.
  expect(listener).toBeUndefined();
  const features = { daveviru: 1, seasons: [], programs: [] };
  act(() => void globalStore.dispatch(getFeaturesSuccess(unchecked(features))));
  expect(listener).toBeDefined();
  go('/groups/7');
  expect(listener).toBeUndefined();

  go('/feed');
  act(() => listener?.('landscape'));
  expect(isOpen()).toBe(true);
  // It would no longer open there, but the phone must still close it.
  go('/groups/7');
  // Had the hook stopped listening on this path, the call would do nothing and the live TV would
  // stay open.
  act(() => listener?.('portrait'));
  expect(isOpen()).toBe(false);
  // With live TV closed, and a path where it may not open, the sensor has no more use.
  expect(listener).toBeUndefined();
});
