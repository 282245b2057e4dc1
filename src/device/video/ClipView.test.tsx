import { act, render } from '@testing-library/react-native';
import { AppState, type AppStateStatus } from 'react-native';

import { pass } from '@/app/testing/waiting';
import { ClipView } from './ClipView';

const mockListeners: Record<string, () => void> = {};
const mockPlayer = {
  ...{ play: jest.fn(), addListener: () => ({ remove() {} }), staysActiveInBackground: undefined },
  ...{ muted: false, playing: true, status: 'readyToPlay' },
};

jest.mock('expo', () => ({
  useEventListener: (_player: unknown, name: string, hear: () => void) => {
    mockListeners[name] = hear;
  },
}));
jest.mock('expo-video', () => ({
  useVideoPlayer: (_source: number, prepare: (player: object) => void) => {
    const { useState } = jest.requireActual('react');
    useState(() => prepare(mockPlayer));
    return mockPlayer;
  },
  VideoView: () => null,
}));

let listeners: ((status: AppStateStatus) => void)[];
const changeTo = (status: AppStateStatus) => listeners.forEach((hear) => hear(status));
beforeEach(() => {
  mockPlayer.play.mockClear();
  listeners = [];
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_name, listener) => {
    listeners.push(listener);
    return { remove() {} };
  });
});

const leaveAndReturn = () =>
  act(() => {
    changeTo('background');
    changeTo('active');
  });

test('a clip stops behind other apps and goes on after them, until it is over', async () => {
  await render(<ClipView source={1} />);
  expect(mockPlayer.staysActiveInBackground).toBe(false);
  await leaveAndReturn();
  expect(mockPlayer.play).toHaveBeenCalledTimes(2);
  mockListeners.playToEnd();
  await leaveAndReturn();
  expect(mockPlayer.play).toHaveBeenCalledTimes(2);
});

test('a clip that a call has paused goes on without sound, so that its end comes', async () => {
  jest.useFakeTimers();
  AppState.currentState = 'active';
  const onSoundRefused = jest.fn();
  await render(<ClipView source={1} onSoundRefused={onSoundRefused} />);
  mockPlayer.playing = false;
  await act(() => pass(4000));
  expect(mockPlayer.play).toHaveBeenCalledTimes(2);
  expect(mockPlayer.muted).toBe(true);
  expect(onSoundRefused).toHaveBeenCalledTimes(1);
});
