/*
 * Checks that a long list of voting friends stays cheap: few rows are drawn, and saving the same
 * votes again leaves them alone. Both views that show such a list run through the same steps,
 * inside the app's router and store and with fake services.
 */
import { act, render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { View } from 'react-native';
import { Route, Routes } from 'react-router';

import { AppRouter } from '@/app/AppRouter';
import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { openEyes } from '@/app/walk/eyes';
import { height, width } from '@/core/deviceMetrics';
import { getHistory } from '@/core/navigation/globalHistory';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { heatState } from '@/predictions/state/testHeat';
import { EntryFriendsVotesView } from '../songs/EntryFriendsVotesView';
import { saveFriendsVotes } from '../state/voteActions';
import { ArtistFriendsView } from './ArtistFriendsView';

/**
 * 300 is far above the 40 buttons allowed below, so a list that draws every friend fails.
 */
const ids = Array.from({ length: 300 }, (_, at) => `friend${at}`);
const friends = ids.map((userId) => ({ userId, username: userId, state: 'FRIENDS', jury: 4 }));

let eyes: Awaited<ReturnType<typeof openEyes>>;
beforeAll(async () => {
  eyes = await openEyes();
});

const views: Record<string, ReactElement> = {
  'vote screen': <EntryFriendsVotesView entryId={301} rounds={2} />,
  "artist's page": <ArtistFriendsView />,
};

test.each(Object.keys(views))(
  'of 300 friends who have voted, the %s draws only those near the screen, and only once',
  async (place) => {
    // The fake clock has to be in place before the services and the views start any timers.
    jest.useFakeTimers();
    const votes = Object.fromEntries(ids.map((id) => [id, [{ e: 301, v: 2 }]]));
    startFakeServices(() => ({ sealed: votes }), heatState());
    signIn('lo', { friends: Object.fromEntries(friends.map((one) => [one.userId, one])) });
    render(
      <StoreProvider store={globalStore}>
        <AppRouter>
          <Routes>
            <Route
              path="/song/:entryId"
              element={<View style={{ width, height }}>{views[place]}</View>}
            />
            <Route path="*" element={null} />
          </Routes>
        </AppRouter>
      </StoreProvider>,
    );
    // This brings up the route with the view, and ArtistFriendsView reads its entryId from the
    // path.
    act(() => getHistory().navigate?.('/song/301'));
    // The list may need several passes to settle. Each one looks at the current tree and then runs
    // 16 ms of timers, 320 ms in all.
    for (let frame = 0; frame < 20; frame++) {
      act(() => void eyes.look(screen.UNSAFE_root));
      await act(() => jest.advanceTimersByTimeAsync(16));
    }
    const drawn = () => screen.getAllByRole('button').map(({ props }) => props);
    const before = drawn();
    // The lower limit keeps an empty or barely filled list from passing as a thrifty one.
    expect(before.length).toBeGreaterThan(5);
    expect(before.length).toBeLessThanOrEqual(40);
    act(() => void globalStore.dispatch(saveFriendsVotes(301, votes)));
    // Rendering a button again gives it a new props object, so the same objects in the same places
    // prove that no row was redrawn.
    expect(drawn().every((props, row) => props === before[row])).toBe(true);
    screen.unmount();
    jest.useRealTimers();
  },
);
