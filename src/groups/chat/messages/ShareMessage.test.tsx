/*
 * Renders the same shared prediction at two creation times against one loaded lineup, and checks
 * that the name of its competition appears only for the time within the lineup's season.
 */
import { render, screen } from '@testing-library/react-native';

import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { getLineupSuccess } from '@/lineup/state/lineupSlice';
import { lineupFile } from '@/lineup/state/testSeason';
import { ShareMessage } from './ShareMessage';

test.each([
  ['2027-02-01T21:00:00Z', true],
  ['2026-02-01T21:00:00Z', false],
])('a prediction that was shared at %s shows with this season’s songs: %s', (createdAt, shown) => {
  startFakeServices(() => ({}));
  signIn();
  globalStore.dispatch(getLineupSuccess(lineupFile()));
  // The component reads its data out of this JSON text, so `content` has to be a string and not an
  // object.
  const content = JSON.stringify({ cid: 1, prediction: { 1: 101, 2: 102, 3: 103 } });
  const message = { id: 'm', memberId: 'vera', messageType: 'SHARE_PREDICTION', content };
  render(
    <StoreProvider store={globalStore}>
      <ShareMessage message={{ ...message, createdAt }} />
    </StoreProvider>,
  );
  // `queryByText` gives null if nothing matches, where `getByText` would throw in the second case.
  expect(!!screen.queryByText('Deltävling 1')).toBe(shown);
});
