/*
 * Renders both rounds on the vote screen, moves the current round from 1 to 2, and checks each
 * time which name carries the closed label.
 */
import { render, screen } from '@testing-library/react-native';

import { startFakeServices } from '@/app/testing/fakeServices';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { VotesView } from './VotesView';

test('a round sounds closed until it opens, also on Android, where a view keeps its label', () => {
  startFakeServices(() => ({}));
  const rounds = (round: number) => (
    <StoreProvider store={globalStore}>
      <VotesView votes={{ 1: 3, 2: 0 }} rounds={2} round={round} voting votescreen />
    </StoreProvider>
  );
  const closed = () => screen.getAllByLabelText(/stängd/).map(({ props }) => props['aria-label']);
  render(rounds(1));
  expect(closed()).toEqual(['OMG 2, stängd']);
  // Kept for the last check: the open round must get a new text element, since the old one could
  // keep its label.
  const before = screen.getByText('OMG 2');
  screen.rerender(rounds(2));
  expect(closed()).toEqual(['OMG 1, stängd']);
  expect(screen.getByText('OMG 2') === before).toBe(false);
});
