import { act, render } from '@testing-library/react-native';
import { AppState } from 'react-native';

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
  private listeners: Record<string, (event: object) => void> = {};

  addListener(name: string, hear: (event: object) => void) {
    this.listeners[name] = hear;
  }
  private turn(isPlaying: boolean) {
    if (isPlaying === this.playing) return;
    this.playing = isPlaying;
    this.listeners.playingChange({ isPlaying });
  }
  async replaceAsync(source: string | null) {
    this.turn(false);
    this.status = source ? 'readyToPlay' : 'idle';
    this.listeners.statusChange({ status: this.status });
  }
  play = () => this.turn(this.muted || !this.hasCall);
  pause = () => this.turn(false);
  release() {}
  ring() {
    this.hasCall = true;
    if (!this.muted) this.turn(false);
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
