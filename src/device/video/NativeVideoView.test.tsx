import { act, render } from '@testing-library/react-native';

import { changeLife } from '@/app/testing/phone/life';
import { takeNewPhone } from '@/app/testing/phone/phone';
import { lastPlayer, ring } from '@/app/testing/phone/video';
import { pass } from '@/app/testing/waiting';
import { unchecked } from '@/core/values/unchecked';
import { NativeVideoView } from './NativeVideoView';
import type { VideoCommands, VideoEvents } from './videoCommands';

beforeEach(() => {
  jest.useFakeTimers();
  takeNewPhone();
  changeLife('active');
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
  expect(lastPlayer()).toMatchObject({ playing: true, muted: false, audioMixingMode: 'auto' });
  return { commands: ref.current!, onSoundRefused };
}

test('the live TV goes on without sound when a call takes it, and says so once', async () => {
  const { onSoundRefused } = await plays();
  ring();
  expect(lastPlayer().playing).toBe(false);
  await act(() => pass(5000));
  expect(lastPlayer()).toMatchObject({ playing: true, muted: true });
  expect(onSoundRefused).toHaveBeenCalledTimes(1);
});

test('whoever answers a call at once hears no live TV in it after coming back', async () => {
  const { onSoundRefused } = await plays();
  ring();
  await act(() => pass(2500));
  changeLife('background');
  expect(onSoundRefused).toHaveBeenCalledTimes(1);
});

test('a film that waits for its connection keeps its sound', async () => {
  const { onSoundRefused } = await plays();
  lastPlayer().stall();
  await act(() => pass(15_000));
  expect(lastPlayer().muted).toBe(false);
  lastPlayer().play();
  await act(() => pass(15_000));
  ring();
  await act(() => pass(5000));
  expect(lastPlayer()).toMatchObject({ playing: true, muted: true });
  expect(onSoundRefused).toHaveBeenCalledTimes(1);
});

test.each<[string, boolean, (commands: VideoCommands) => void]>([
  ['the app pauses', false, (commands) => commands.pause()],
  ['the app stops', false, (commands) => commands.stop()],
  ['the viewer leaves', false, () => changeLife('background')],
  ['is loading', false, () => lastPlayer().starve()],
  ['the viewer pauses by the system’s controls', true, () => lastPlayer().pause()],
])('a film that %s is left alone', async (_, hasControls, stop) => {
  const { commands, onSoundRefused } = await plays(hasControls);
  stop(commands);
  await act(() => pass(5000));
  expect(lastPlayer()).toMatchObject({ playing: false, muted: false });
  expect(onSoundRefused).not.toHaveBeenCalled();
});
