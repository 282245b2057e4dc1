/*
 * Checks how a prediction is cut down to one row, how the countdown reads, and which events reach
 * the achievements check. Apart from the table for `lineLimits`, the tests render real components
 * against the global store through `show`. They then read spoken labels, visible texts or the
 * calls of the mock.
 */
import { act, render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { MemoryRouter } from 'react-router';

import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import type { Competition } from '@/lineup/state/seasonRecords';
import { checkForAchievements } from '@/rewards/state/achievements';
import { PredictionCompetitionView } from '../competition/PredictionCompetitionView';
import { PrevPred } from '../start/cards';
import { getUserPredictionsSuccess } from '../state/predictionActions';
import { placesOf } from '../state/slots';
import { heat, heatState, PICKS } from '../state/testHeat';
import { lineLimits } from './lineLimits';
import { PredictionLine } from './PredictionLine';
import { PredictionTimeRemaining } from './PredictionTimeRemaining';

// Jest hoists this above the imports, so the views get the mock. It returns an async function in
// the shape of a thunk, which can be dispatched.
jest.mock('@/rewards/state/achievements', () => ({
  checkForAchievements: jest.fn(() => async () => null),
}));

/**
 * The state and the signed-in viewer "lo" must be in place before the first render, which already
 * selects from them.
 */
function show(view: ReactElement, changes?: Partial<Competition>) {
  startFakeServices(() => ({}), heatState([heat(3, changes)], { predictionResults: 3 }));
  signIn('lo');
  render(
    <StoreProvider store={globalStore}>
      <MemoryRouter future={{ v7_startTransition: false, v7_relativeSplatPath: false }}>
        {view}
      </MemoryRouter>
    </StoreProvider>,
  );
}

/**
 * Squares stacked beneath another get no `pos`, so their labels lack "Plats" and are left out
 * here.
 */
const spoken = () => screen.getAllByLabelText(/^Plats/).map(({ props }) => props['aria-label']);

// For example, [4, 1, 2] has one single group, so the first gets min(4, 3) = 3 squares. That
// leaves 6 - 1 - 3 = 2 for the last.
test.each([
  [
    [3, 4],
    [3, 3],
  ],
  [
    [5, 1],
    [5, 1],
  ],
  [
    [6, 2],
    [4, 2],
  ],
  [
    [2, 2, 3],
    [2, 2, 2],
  ],
  [
    [3, 3, 3],
    [2, 2, 2],
  ],
  [
    [5, 1, 1],
    [4, 1, 1],
  ],
  [
    [4, 1, 2],
    [3, 1, 2],
  ],
  [
    [2, 3, 1],
    [2, 3, 1],
  ],
  [
    [3, 2, 2],
    [2, 2, 2],
  ],
  [
    [1, 3, 4],
    [1, 3, 2],
  ],
  [
    [4, 1, 3],
    [3, 1, 2],
  ],
  [
    [1, 2, 3],
    [1, 2, 3],
  ],
  [[7], undefined],
])('groups of %j fill %j squares', (sizes, limits) => expect(lineLimits(sizes)).toEqual(limits));

test("a line shows another viewer's own record, with a stack at its end", () => {
  // One record for each pick, with 1 for a right place and 0 otherwise. Only 303 is right.
  const result = PICKS.map((id) => ({ [id]: Number(id === 303) }));
  show(
    <PredictionLine
      cid={3}
      userId="otto"
      data={{ predictions: { 3: { ...placesOf(PICKS), result } } }}
    />,
  );
  // Six squares stand for seven picks, so the last one also speaks "+1".
  expect(spoken()).toEqual([
    'Plats 1, Artist 301',
    'Plats 2, Artist 303, rätt',
    'Plats 3, Artist 302',
    'Plats 4, Artist 304',
    'Plats 5, Artist 305',
    'Plats 6, Artist 306, +1',
  ]);
  expect(screen.getAllByText(/^(TILL FINAL|TILL FINALKVAL|LÄMNAR)$/)).toHaveLength(3);
});

test('a final of 13 has twelve squares and no labels', () => {
  const positions = Object.fromEntries(Array.from({ length: 13 }, (_, at) => [at + 1, at + 1]));
  show(<PredictionLine cid={3} />, { participants: 13, positions });
  expect(spoken().slice(10)).toEqual(['Plats 11', 'Plats 12, +1']);
  expect(screen.queryByText('LÄMNAR')).toBeNull();
});

/**
 * The half minutes in the table leave room for the time that passes before the text is read.
 */
const inMinutes = (minutes: number) => new Date(Date.now() + minutes * 60_000).toISOString();
test.each([
  [(2 * 24 + 5) * 60 + 10.5, ['Stänger om', '2 dagar 5h']],
  [3 * 60 + 25.5, ['Stänger om', '3h 25min']],
  [0.5, ['Stänger snart']],
  [-3000, ['Stänger snart']],
  ['i morgon', []],
  [undefined, []],
])('a deadline in %s minutes reads %j', (left, texts) => {
  // Text and `undefined` go through unchanged, to cover deadlines that aren't valid dates.
  const tippaDeadline = typeof left === 'number' ? inMinutes(left) : left;
  show(<PredictionTimeRemaining competition={{ competitionId: 3 }} />, { tippaDeadline });
  expect(screen.queryAllByText(/\w/).map(({ props }) => props.children)).toEqual(texts);
});

test.each([
  ['the tab', true, <PredictionCompetitionView key="" cid={3} />, ['wootprediction', 'prediction']],
  ['the tab', false, <PredictionCompetitionView key="" cid={3} />, ['prediction']],
  ['the card', true, <PrevPred key="" />, ['all_correct_predictions']],
  ['the card', false, <PrevPred key="" />, []],
])('%s tells the trophies of a result (all right: %s)', (_, isAllRight, view, events) => {
  // The mock keeps its calls from earlier cases, so they must be cleared before each one.
  jest.mocked(checkForAchievements).mockClear();
  show(view);
  const result = PICKS.map((id) => ({ [id]: Number(isAllRight || id === 301) }));
  // `void` makes the callback return nothing, which keeps `act` synchronous. The result arrives
  // after the first render, as an update.
  act(
    () =>
      void globalStore.dispatch(
        getUserPredictionsSuccess('lo', { 3: { ...placesOf(PICKS), result } }),
      ),
  );
  expect(jest.mocked(checkForAchievements).mock.calls.map(([, event]) => event)).toEqual(events);
});
