import { act, render } from '@testing-library/react-native';
import { AppState, type AppStateStatus } from 'react-native';

import { pass } from '@/app/testing/waiting';
import { unchecked } from '@/core/values/unchecked';
import { NativeVideoView } from './NativeVideoView';
import type { VideoCommands, VideoEvents } from './videoCommands';

/** A phone's player. While a call holds the sound, it only plays without. */
class MockPhonePlayer {
  playing = false;
  muted = false;
  status = 'idle';
  audioMixingMode = 'doNotMix';
  hasCall = false;
  private listeners: [string, (event: object) => void][] = [];

  addListener(name: string, hear: (event: object) => void) {
    this.listeners.push([name, hear]);
    return { remove() {} };
  }
  private tell(name: string, event: object) {
    for (const [to, hear] of this.listeners) if (to === name) hear(event);
  }
  private turn(isPlaying: boolean) {
    if (isPlaying === this.playing) return;
    this.playing = isPlaying;
    this.tell('playingChange', { isPlaying });
  }
  async replaceAsync(source: string | null) {
    this.turn(false);
    this.status = source ? 'readyToPlay' : 'idle';
    this.tell('statusChange', { status: this.status });
  }
  play = () => this.turn(this.muted || !this.hasCall);
  pause = () => this.turn(false);
  release() {}
  ring() {
    this.hasCall = true;
    if (!this.muted) this.turn(false);
  }
  /** An iPhone's player says that it is ready before it has enough to go on. */
  stall() {
    this.status = 'loading';
    this.turn(false);
    this.status = 'readyToPlay';
  }
}

let mockPlayer: MockPhonePlayer;
jest.mock('expo-video', () => ({
  createVideoPlayer: () => (mockPlayer = new MockPhonePlayer()),
  VideoView: () => null,
}));

beforeEach(() => {
  jest.useFakeTimers();
  AppState.currentState = 'active';
});

async function plays(hasControls = false) {
  const onSoundRefused = jest.fn();
  const events = new Proxy(
    {},
    { get: (_, name) => (name === 'onSoundRefused' ? onSoundRefused : () => {}) },
  );
  const ref: { current: VideoCommands | null } = { current: null };
  await render(
    <NativeVideoView
      ref={ref}
      findStream={async () => 'film'}
      events={unchecked<VideoEvents>(events)}
    />,
  );
  ref.current?.playVideo('film', true, hasControls);
  await act(() => pass(5000));
  expect(mockPlayer).toMatchObject({ playing: true, muted: false, audioMixingMode: 'auto' });
  return { commands: ref.current!, onSoundRefused };
}

test('the live TV goes on without sound when a call takes it, and says so once', async () => {
  const { onSoundRefused } = await plays();
  mockPlayer.ring();
  expect(mockPlayer.playing).toBe(false);
  await act(() => pass(5000));
  expect(mockPlayer).toMatchObject({ playing: true, muted: true });
  expect(onSoundRefused).toHaveBeenCalledTimes(1);
});

test('whoever answers a call at once hears no live TV in it after coming back', async () => {
  let leave = (_state: AppStateStatus) => {};
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_name, listener) => {
    leave = listener;
    return { remove() {} };
  });
  const { onSoundRefused } = await plays();
  leave('background');
  expect(onSoundRefused).not.toHaveBeenCalled();
  mockPlayer.ring();
  await act(() => pass(2500));
  leave('background');
  expect(onSoundRefused).toHaveBeenCalledTimes(1);
});

test('a film that waits for its connection keeps its sound', async () => {
  const { onSoundRefused } = await plays();
  mockPlayer.stall();
  await act(() => pass(15_000));
  expect(mockPlayer.muted).toBe(false);
  mockPlayer.play();
  await act(() => pass(15_000));
  mockPlayer.ring();
  await act(() => pass(5000));
  expect(mockPlayer).toMatchObject({ playing: true, muted: true });
  expect(onSoundRefused).toHaveBeenCalledTimes(1);
});

test.each<[string, boolean, (commands: VideoCommands) => void]>([
  ['the app pauses', false, (commands) => commands.pause()],
  ['the app stops', false, (commands) => commands.stop()],
  ['is loading', false, () => Object.assign(mockPlayer, { status: 'loading', playing: false })],
  ['the viewer pauses by the system’s controls', true, () => mockPlayer.pause()],
])('a film that %s is left alone', async (_, hasControls, stop) => {
  const { commands, onSoundRefused } = await plays(hasControls);
  stop(commands);
  await act(() => pass(5000));
  expect(mockPlayer).toMatchObject({ playing: false, muted: false });
  expect(onSoundRefused).not.toHaveBeenCalled();
});
