/*
 * Drives `NativeVideoView` on a simulated phone and checks when a film may go on, lose its sound
 * or stay paused. `open` mounts the view and asks for a film, and `plays` also waits until it
 * runs. The tests then disturb it with calls, lost data, other apps or the full screen, let fake
 * time pass and look at the last player.
 */
import { act, cleanup, render, screen } from '@testing-library/react-native/pure';
import { VideoView } from 'expo-video';

import { changeLife } from '@/app/testing/phone/life';
import { takeNewPhone } from '@/app/testing/phone/phone';
import { playedScreen } from '@/app/testing/phone/screen';
import { lastPlayer, pressFullScreen, ring } from '@/app/testing/phone/video';
import { pass } from '@/app/testing/waiting';
import { unchecked } from '@/core/values/unchecked';
import { NativeVideoView } from './NativeVideoView';
import type { VideoCommands, VideoEvents } from './videoCommands';

beforeEach(() => {
  takeNewPhone();
  jest.useFakeTimers();
  changeLife('active');
});

afterEach(cleanup);

function open(hasControls = false) {
  const onSoundRefused = jest.fn();
  const told = new Set<unknown>();
  // Answers to any event name, so no event has to be listed. `onSoundRefused` gets a mock of its
  // own because its calls are counted, while `told` keeps each other name once, in the order of
  // its first call.
  const events = new Proxy(
    {},
    { get: (_, name) => (name === 'onSoundRefused' ? onSoundRefused : () => told.add(name)) },
  );
  const ref: { current: VideoCommands | null } = { current: null };
  render(
    <NativeVideoView
      ref={ref}
      findStream={async () => 'film'}
      events={unchecked<VideoEvents>(events)}
    />,
  );
  ref.current?.playVideo('film', true, hasControls);
  return { commands: ref.current!, onSoundRefused, told };
}

/**
 * Makes sure that the film runs with sound before a test disturbs it, so that a later `muted:
 * true` must come from that disturbance.
 */
async function plays(hasControls = false) {
  const opened = open(hasControls);
  await act(() => pass(5000));
  expect(lastPlayer()).toMatchObject({ playing: true, muted: false, audioMixingMode: 'auto' });
  expect([...opened.told].join()).toMatch(
    /^onLoading,onLoaded,onReady,onReadyForDisplay,onPlaying(,onPositionUpdated)?$/,
  );
  return opened;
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
  // Nothing waits after `changeLife`, so the refusal must have been told by the moment the viewer
  // leaves.
  expect(onSoundRefused).toHaveBeenCalledTimes(1);
});

test('a film that waits for its connection keeps its sound', async () => {
  const { onSoundRefused } = await plays();
  // A stalled film must not be taken for one that a call has stopped. The call further down shows
  // that the long wait hasn't ended the watch for real ones.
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

// After `pause` and `stop`, `shouldPlay` is false. With the system's controls, `isControlled`
// keeps `playThrough` from starting the film, as the pause may be the viewer's wish.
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

test('a film that still loads when the viewer leaves doesn’t begin behind another app', async () => {
  open(true);
  changeLife('background');
  await act(() => pass(5000));
  expect(lastPlayer()).toMatchObject({ status: 'readyToPlay', playing: false });
  // Sets `wasCutOff` back to false. `isPaused` has been true since the film became ready, so the
  // next "background" doesn't set `wasCutOff` again.
  changeLife('active');
  // When a film fills the screen, the app may have just paused it by mistake. `fill` then starts it
  // again. But this film stood still before, so `fill` must leave it paused.
  playedScreen.tellsFilmLate = true;
  const view = screen.UNSAFE_getByType(VideoView);
  pressFullScreen(view);
  await act(() => pass(1000));
  expect(lastPlayer().playing).toBe(false);
  pressFullScreen(view);
});

test('a film that has lost its connection when the viewer leaves doesn’t go on behind another app', async () => {
  await plays(true);
  lastPlayer().starve();
  changeLife('background');
  await act(() => pass(1000));
  lastPlayer().feed();
  await act(() => pass(1000));
  expect(lastPlayer().playing).toBe(false);
});

/**
 * The film has already stopped for lack of data when `pause` comes, so `playing` doesn't change
 * and `isPaused` stays false. Only `feed` corrects that: the status `readyToPlay` counts the film
 * as paused.
 */
async function pauseWhileLoading() {
  lastPlayer().starve();
  lastPlayer().pause();
  await act(() => pass(1000));
  lastPlayer().feed();
}

// Told before, `isFull` is already true when the state becomes "background", so `isAway()` is
// false and nothing is paused. Told after, the film is paused first with `wasCutOff` set, and
// `fill(true)` has to start it again.
describe.each([
  ['before', false],
  ['after', true],
])('a film that fills the screen, told %s the app leaves the front,', (_when, tellsFilmLate) => {
  beforeEach(() => void (playedScreen.tellsFilmLate = tellsFilmLate));

  test('goes on, though an Android phone’s app isn’t in front', async () => {
    await plays(true);
    const view = screen.UNSAFE_getByType(VideoView);
    pressFullScreen(view);
    lastPlayer().starve();
    lastPlayer().feed();
    await act(() => pass(1000));
    expect(lastPlayer().playing).toBe(true);
    pressFullScreen(view);
  });

  test('begins, though it has only just loaded', async () => {
    open(true);
    const view = screen.UNSAFE_getByType(VideoView);
    // Fills the screen from within the event, so that no time passes between loading and filling.
    lastPlayer().addListener('statusChange', ({ status }) => {
      if (status === 'readyToPlay') pressFullScreen(view);
    });
    await act(() => pass(1000));
    expect(playedScreen.hasFilm).toBe(true);
    expect(lastPlayer().playing).toBe(true);
    pressFullScreen(view);
  });

  // The last value tells whether the film plays in the end. For a playing film, `starve` leaves
  // `isPaused` false, so it may go on. In the other rows `isPaused` is already true by then, and
  // `fill` mustn't start the film.
  test.each([
    ['goes on once it has loaded', () => {}, true],
    ['stays as the viewer has paused it', () => lastPlayer().pause(), false],
    ['stays as the viewer has paused it while it loaded', pauseWhileLoading, false],
    ['stays paused after a while in a pocket', () => changeLife('background'), false],
  ])('%s', async (_, before, isPlaying) => {
    await plays(true);
    await before();
    await act(() => pass(1000));
    // Only the last row has left the front. The return must not start its film, nor may filling
    // the screen afterwards.
    changeLife('active');
    lastPlayer().starve();
    const view = screen.UNSAFE_getByType(VideoView);
    pressFullScreen(view);
    await act(() => pass(1000));
    lastPlayer().feed();
    expect(lastPlayer().playing).toBe(isPlaying);
    pressFullScreen(view);
  });
});
