/*
 * Tests the playback logic without React or a real film. `player` stands in for the component: it
 * watches the look, attaches fake film commands when a view should show, and notes what the film
 * is told to do. A test opens an id, lets fake time pass and reports film events through `heard`,
 * then compares the notes and the look with what it expects.
 */
import { pass } from '@/app/testing/waiting';
import { stopAllVideos } from '@/core/life/appEvents';
import { commandFilm } from '@/device/video/videoCommands';
import { requestVideoInfo } from '../state/videoInfo';
import { createPlayback, type PlaybackSettings } from './playback';

jest.mock('../state/videoInfo');
jest.mock('@/backend/accounts/tracking');

/**
 * Has no `programVersionId`, so `takeInfo` doesn't ask for a poster.
 */
const ON_AIR = { videoReferences: [{ format: 'hls-ts-full', url: 'film' }] };
/**
 * Without a start time, `takeInfo` counts from 1970, which isn't in the future. So `notLiveYet`
 * stays silent and a broadcast gets `pauseInfo`.
 */
const SOON = { live: false, videoReferences: [], programTitle: 'Kvintora', episodeTitle: 'Final' };

/** A player with a fake film. `done` lists what the film had to do. */
function player(settings: PlaybackSettings) {
  const done: string[] = [];
  const note = (what: string) => (given?: unknown) =>
    void done.push(`${what} ${given ?? ''}`.trim());
  const playback = createPlayback(settings, () => {});
  const { commands, heard } = commandFilm(
    {
      load: note('load'),
      play: note('play'),
      pause: note('pause'),
      mute: note('mute'),
      seek: note('seek'),
      // Not noted, so closing a player adds nothing to `done`.
      unload() {},
    },
    { findStream: async (id) => id, events: playback.events },
  );
  // Remembers whether the view is attached. The look changes more often than that, and a repeated
  // `attach` would reset `hasStarted` and start the film again.
  let hasView = false;
  playback.watch(() => {
    const { mayPlay, showsView } = playback.look();
    if (hasView !== (mayPlay && showsView)) playback.attach((hasView = !hasView) ? commands : null);
  });
  return { ...playback, done, heard };
}

beforeEach(() => {
  jest.useFakeTimers();
  // The reset also drops unused one-time answers, which would otherwise reach the next test.
  jest.mocked(requestVideoInfo).mockReset().mockResolvedValue(ON_AIR);
});
afterEach(() => jest.useRealTimers());

test('a broadcast is asked for every four seconds until it is on, and then starts by itself', async () => {
  jest.mocked(requestVideoInfo).mockResolvedValueOnce(SOON).mockResolvedValueOnce(SOON);
  const { open, tell, done, heard, look } = player({
    isDaveviRu: true,
    isLive: true,
    autoPlay: true,
  });
  const [pauseInfo, showInfo] = [jest.fn(), jest.fn()];
  tell({ pauseInfo, showInfo });
  const close = open('final');
  // The player asks at 0, 4000 and 8000 ms. One millisecond before the third call, two answers
  // have said "not yet".
  await pass(7999);
  expect(pauseInfo.mock.calls).toEqual([
    ['Kvintora', 'Final'],
    ['Kvintora', 'Final'],
  ]);
  expect(look().mayPlay).toBe(false);
  await pass(1000);
  heard.loaded();
  expect(showInfo).toHaveBeenCalledTimes(1);
  expect(done).toEqual(['load final', 'play']);
  close();
});

test('a failed look does not end the wait for a broadcast', async () => {
  jest
    .mocked(requestVideoInfo)
    .mockResolvedValueOnce(SOON)
    .mockRejectedValueOnce(new Error('500'))
    .mockResolvedValueOnce(SOON);
  const { open, tell, done } = player({ isDaveviRu: true, isLive: true, autoPlay: true });
  const showInfo = jest.fn();
  tell({ showInfo });
  const close = open('final');
  // The calls come at 0, 4000 (fails), 8000 and 12,000 ms, and the last one finds the video.
  await pass(11_999);
  expect(done).toEqual([]);
  await pass(1000);
  expect(showInfo).toHaveBeenCalledTimes(1);
  expect(done).toEqual(['load final']);
  close();
});

test('a video without references stays black, and nobody asks for a broadcast that was left', async () => {
  jest.mocked(requestVideoInfo).mockResolvedValue(SOON);
  const video = player({});
  const closeVideo = video.open('soon');
  const closeBroadcast = player({ isLive: true }).open('soon');
  await pass(1);
  closeBroadcast();
  await pass(20_000);
  expect(video.look().mayPlay).toBe(false);
  // One call for each player. Left open, the broadcast would have asked five more times by now.
  expect(requestVideoInfo).toHaveBeenCalledTimes(2);
  closeVideo();
});

test('the live TV puts a recording at its place before it plays', async () => {
  const { open, tell, operations, done, heard } = player({ isDaveviRu: true });
  tell({
    onLoaded: operations.pause,
    // The position is in milliseconds, but the film gets seconds: 120,000 becomes 'seek 120'.
    onPaused: () => operations.seek(120_000),
    onReady: operations.play,
  });
  const close = open('old');
  await pass(1000);
  heard.loaded();
  expect(done).toEqual(['load old', 'pause', 'seek 120', 'play']);
  expect(requestVideoInfo).not.toHaveBeenCalled();
  close();
});

test('another id plays at once; a stopped player takes no commands, and a stop outruns a press', async () => {
  const { open, pressPlay, operations, done, look } = player({ autoPlay: true });
  const closeFirst = open('one');
  await pass(1);
  pressPlay();
  await pass(1000);
  closeFirst();
  const close = open('two');
  await pass(1000);
  stopAllVideos();
  // Ignored, because a stopped player is inactive; `isMuted` stays false.
  operations.mute(true);
  pressPlay();
  // Falls within the 100 ms that a press waits before it shows the view. The stop clears that
  // timer, so there is no third load.
  stopAllVideos();
  await pass(1000);
  expect(done).toEqual(['load one', 'load two']);
  expect([look().showsView, operations.isMuted()]).toEqual([false, false]);
  close();
});
