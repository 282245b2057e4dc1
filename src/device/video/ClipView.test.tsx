import { act, render } from '@testing-library/react-native';

import { changeLife } from '@/app/testing/phone/life';
import { takeNewPhone } from '@/app/testing/phone/phone';
import { lastPlayer, playedFilms, ring } from '@/app/testing/phone/video';
import { pass } from '@/app/testing/waiting';
import { ClipView } from './ClipView';

beforeEach(() => {
  jest.useFakeTimers();
  takeNewPhone();
  changeLife('active');
  playedFilms.length = 10;
});

const settle = (time = 500) => act(() => pass(time));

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

test('a clip that a call has paused goes on without sound, so that its end comes', async () => {
  const onSoundRefused = jest.fn();
  await render(<ClipView source={1} onSoundRefused={onSoundRefused} />);
  await settle();
  ring();
  await settle(5000);
  expect(lastPlayer()).toMatchObject({ playing: true, muted: true });
  expect(onSoundRefused).toHaveBeenCalledTimes(1);
});
