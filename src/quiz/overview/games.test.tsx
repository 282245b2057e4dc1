/*
 * Renders the game lists inside the real router and store, with fake services, and checks them as
 * a phone would show them. Each test passes its view to a helper that returns a list of faults,
 * expected to be empty, and then looks for a particular label or text.
 */
import { render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { View } from 'react-native';

import { AppRouter } from '@/app/AppRouter';
import { startFakeServices } from '@/app/testing/fakeServices';
import { openEyes } from '@/app/walk/eyes';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import type { ShownGame } from '../state/selectors';
import { Pending } from './gameLists';
import { GameStats } from './GameStats';

const lo = { userId: 'lo', username: 'LoSandvik' };
const otto = { userId: 'otto', username: 'Ottofon' };
const game = { id: 'q1', p1: 'lo', p2: 'otto', opponent: otto, state: 1, round: 4 };
/**
 * Equal points with a winner, the case in which the score can't tell who won.
 */
const tie = { ...game, finished: true, winner: 'lo', score: [7, 7] as [number, number] };

/**
 * Opened once before the tests and shared by them.
 */
let eyes: Awaited<ReturnType<typeof openEyes>>;
beforeAll(async () => void (eyes = await openEyes()));

/** Draws games on a phone, and returns what is wrong there. */
function faultsWith(games: ReactNode): string[] {
  startFakeServices(() => ({}));
  render(
    <StoreProvider store={globalStore}>
      <AppRouter>
        <View style={{ marginTop: 100 }}>{games}</View>
      </AppRouter>
    </StoreProvider>,
  );
  eyes.look(screen.UNSAFE_root);
  return eyes.faults();
}

test('phones say with each game who plays, and who has won after a tie', () => {
  const faults = faultsWith(
    <>
      <Pending games={[{ ...game, finished: false, score: [0, 0] }]} />
      <GameStats user={lo} games={[tie]} />
    </>,
  );
  expect(faults).toEqual([]);
  expect(screen.getByLabelText('LoSandvik: Vinnare')).toBeTruthy();
});

test.each([
  ['Hallå!', 0, 0.1],
  ['Skynda!', 0.5, 0.1],
  ['Umm!', 0.9, 0.1],
  ['Ny!', 0, 22],
])('phones show all of the balloon "%s"', (words, chance, hoursLeft) => {
  // Fixes the random choice of the comment: 0, 0.5 and 0.9 should pick the first, second and third
  // of three.
  jest.spyOn(Math, 'random').mockReturnValue(chance);
  // Counts back from a limit of 24 hours: 0.1 hours left means that the last action was 23.9 hours
  // ago.
  const latestActionTime = Date.now() - (24 - hoursLeft) * 3_600_000;
  const due: ShownGame = { ...game, round: 1, finished: false, score: [0, 0], latestActionTime };
  expect(faultsWith(<Pending games={[due]} />)).toEqual([]);
  expect(screen.getByText(words)).toBeTruthy();
});
