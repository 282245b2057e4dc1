/*
 * Plays the round screen against fake services and a fake clock. The tests cover the title above a
 * question, a question that arrives in the background, the spoken verdict, and a round that never
 * loads. Time moves only when a test passes it, so the waits below show which limits the screen
 * has to keep.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';
import { MemoryRouter, Route, Routes } from 'react-router';

import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { changeLife } from '@/app/testing/phone/life';
import { pass } from '@/app/testing/waiting';
import { StoreProvider } from '@/core/store/StoreProvider';
import { GameRound } from './GameRound';

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  // A text that still waits to be said would hold up those of the next test.
  jest.runOnlyPendingTimers();
  jest.useRealTimers();
});

const openRound = () =>
  render(
    <StoreProvider>
      <MemoryRouter
        initialEntries={['/game/q1']}
        future={{ v7_startTransition: false, v7_relativeSplatPath: false }}
      >
        <Routes>
          <Route path="/game/:gameId" element={<GameRound />} />
        </Routes>
      </MemoryRouter>
    </StoreProvider>,
  );

/** Serves a round with one question, and with the fields in `more`. */
function startRound(more: object = {}) {
  const game = { id: 'q1', round: 1, p1: 'lo', state: 1, finished: false, score: '[2,0]' };
  // Answer 3, "Ja", is the right one, and an `an` of -1 marks the question as not answered yet.
  const q = [{ i: 1, q: 'Vem vann?', a: { 2: 'Nej', 3: 'Ja' }, c: '3', an: -1 }];
  // The request for the round is told apart by its path, and every other request gets the game.
  // The list of requests is returned, so that a test can look for a sent answer.
  const sent = startFakeServices(({ url }) => ({
    sealed: url.includes('/cat/') ? { sc: 1, q, ...more } : game,
  }));
  signIn();
  return sent;
}

// The name can come as `title` or as `t`, or only in the list of categories, where the id finds
// it.
test.each([
  { cat: { i: 1, title: 'Refränger' } },
  { cat: { i: 1, t: 'Refränger' } },
  { cat: { i: 1 }, c: [{ i: 1, t: 'Refränger' }] },
])('the category stands above its question: %j', async (round) => {
  startRound(round);
  openRound();
  await act(() => pass(1000));
  expect(screen.getByText('Refränger')).toBeTruthy();
});

test('a question that comes while the phone is in a pocket waits there, with all its time', async () => {
  const sent = startRound();
  // Must come before the round opens, so that the question arrives while the app is in the
  // background.
  changeLife('background');
  openRound();
  // Longer than a question lasts, so its time would be over if it had started unseen.
  await act(() => pass(20_000));
  expect(screen.queryByText('Vem vann?')).toBeNull();
  act(() => changeLife('active'));
  await act(() => pass(5000));
  expect(screen.getByText('Vem vann?')).toBeTruthy();
  // An answer would go out as a POST, also one for time that ran out.
  expect(sent.some(({ method }) => method === 'POST')).toBe(false);
});

test.each([
  ['Ja', 'Rätt'],
  ['Nej', 'Fel. Rätt: Ja'],
  [null, 'Fel. Rätt: Ja'],
])('a screen reader tells who answers %p what is right', async (answer, verdict) => {
  startRound();
  openRound();
  // React runs the effects of a change only at the end of each `act`.
  for (const time of [1000, 1000]) await act(() => pass(time));
  // With null nothing is pressed, and the 12 seconds below let the time run out instead.
  if (answer) fireEvent.press(screen.getByText(answer));
  for (const time of [12_000, 1000]) await act(() => pass(time));
  expect(AccessibilityInfo.announceForAccessibility).toHaveBeenLastCalledWith(verdict);
});

test('nobody has to wait for a round that doesn’t come', async () => {
  // Never settles, so the round neither arrives nor fails, and only the time limit can bring the
  // close button.
  startFakeServices(() => new Promise(() => {}));
  signIn();
  openRound();
  await act(() => pass(9000));
  expect(screen.queryByRole('button')).toBeNull();
  await act(() => pass(1000));
  expect(screen.getByRole('button')).toBeTruthy();
});
