/*
 * Plays a clip on a simulated phone and checks how it gets through other apps, a call and a broken
 * source. `beforeEach` fakes the timers, so time passes only in `settle`.
 */
import { act, cleanup, render } from '@testing-library/react-native/pure';

import { changeLife } from '@/app/testing/phone/life';
import { isAndroid, takeNewPhone } from '@/app/testing/phone/phone';
import { lastPlayer, playedFilms, ring } from '@/app/testing/phone/video';
import { pass } from '@/app/testing/waiting';
import { ClipView } from './ClipView';

beforeEach(() => {
  takeNewPhone();
  jest.useFakeTimers();
  changeLife('active');
  playedFilms.length = 10;
});

// The `pure` entry of the library doesn't unmount by itself.
afterEach(cleanup);

const settle = (time = 500) => act(() => pass(time));

/**
 * Checks only the pause in between. What follows the return is left to the caller: the clip plays
 * on before its end, but stays still after it.
 */
async function leaveAndReturn() {
  changeLife('background');
  await settle();
  expect(lastPlayer().playing).toBe(false);
  changeLife('active');
  await settle();
}

test('a clip stops behind other apps and goes on after them, until it is over', async () => {
  const onEnd = jest.fn();
  await render(<ClipView source={1} onEnd={onEnd} />);
  await settle();
  await leaveAndReturn();
  expect(lastPlayer().playing).toBe(true);
  await settle(10_000);
  expect(onEnd).toHaveBeenCalledTimes(1);
  await leaveAndReturn();
  expect(lastPlayer().playing).toBe(false);
});

test('a clip goes on during a call, so that its end comes, but on an iPhone without sound', async () => {
  const onSoundRefused = jest.fn();
  await render(<ClipView source={1} onSoundRefused={onSoundRefused} />);
  await settle();
  ring();
  await settle(5000);
  // On Android the clip keeps its sound, so nothing may be reported there. It must play on in both
  // cases.
  const isSilenced = !isAndroid();
  expect(lastPlayer()).toMatchObject({ playing: true, muted: isSilenced });
  expect(onSoundRefused).toHaveBeenCalledTimes(isSilenced ? 1 : 0);
});

test('a clip that can’t be played is over at once, as a screen waits for that', async () => {
  playedFilms.isBad = () => true;
  const onEnd = jest.fn();
  await render(<ClipView source={1} onEnd={onEnd} />);
  await settle();
  expect(onEnd).toHaveBeenCalledTimes(1);
});
