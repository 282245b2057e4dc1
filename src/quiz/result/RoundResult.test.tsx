/*
 * Checks when the result page speaks its round heading after a round has ended. The store starts
 * with the game still at round 2, and the fake service answers with round 3 after a delay that
 * differs for each case. The page holds its heading back until the result has loaded or one second
 * has passed, so the delay decides what is said.
 */
import { act, render } from '@testing-library/react-native';
import { MemoryRouter, Route, Routes } from 'react-router';

import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { playedReader } from '@/app/testing/phone/screenReader';
import { pass } from '@/app/testing/waiting';
import { currentUser } from '@/backend/user/currentUser';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { wait } from '@/core/values/wait';
import { FirstHeading } from '@/ui/text/FirstHeading';
import { onGetGame } from '../state/slice';
import { RoundResult } from './RoundResult';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const before = {
  id: 'q1',
  p1: 'lo',
  p2: 'vera',
  state: 1,
  finished: false,
  nextPlayer: 'lo',
  round: 2,
  score: [2, 1] as [number, number],
  result: { score: {}, rounds: {} },
};

// At 300 ms the result beats the one-second limit, so only round 3 is said. At 4000 ms the limit
// comes first, so round 2 is said and then round 3.
test.each([
  ['soon', 300, ['Omgång 3']],
  ['late', 4000, ['Omgång 2', 'Omgång 3']],
  ['never', Infinity, ['Omgång 2']],
])(
  'after a round, a screen reader says the next one: the result comes %s',
  async (_, time, said) => {
    startFakeServices(async ({ url }) => {
      if (!url.includes('/result/')) return {};
      await (time === Infinity ? new Promise(() => {}) : wait(time));
      return { sealed: { ...before, round: 3 } };
    });
    signIn();
    globalStore.dispatch(onGetGame(before, 'lo'));
    // Emptied in place, so that nothing said earlier counts in this case.
    playedReader.said.length = 0;
    render(
      <StoreProvider store={globalStore}>
        <MemoryRouter
          initialEntries={['/result/q1']}
          future={{ v7_startTransition: false, v7_relativeSplatPath: false }}
        >
          <FirstHeading of="/result/q1">
            <Routes>
              <Route
                path="/result/:gameId"
                element={<RoundResult user={currentUser(globalStore.getState())!} />}
              />
            </Routes>
          </FirstHeading>
        </MemoryRouter>
      </StoreProvider>,
    );
    // Nine seconds in steps of one, well past the slowest result at four seconds.
    for (let second = 0; second < 9; second++) await act(() => pass(1000));
    expect(playedReader.said).toEqual(said);
  },
);
