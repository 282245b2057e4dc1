/*
 * Runs `useVotePages` in the app's router and store and checks which page or list shows after
 * links, steps back, changes on stage and a restart. `openScreen` fills the store, mounts the hook
 * at the vote screen's paths and returns functions to act and to look. What a visit remembers
 * hangs on its history entry, so the tests depend on the exact order of their moves.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Route, Routes, useLocation } from 'react-router';

import { AppRouter } from '@/app/AppRouter';
import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { currentUser } from '@/backend/user/currentUser';
import { putUserInNether, reviveUser } from '@/backend/user/userEvents';
import { getFeaturesSuccess, getStateSuccess } from '@/core/contest/appActions';
import { getHistory } from '@/core/navigation/globalHistory';
import { reopeningPath } from '@/core/navigation/useReopensAt';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { useAppSelector } from '@/core/store/useAppSelector';
import { unchecked } from '@/core/values/unchecked';
import { getLineupSuccess } from '@/lineup/state/lineupSlice';
import { lineupFile } from '@/lineup/state/testSeason';
import { useVotePages } from './useVotePages';

const putsOnStage = (song: number, competition = 1) =>
  act(() => globalStore.dispatch(getStateSuccess({ c: { s: 5, c: competition, l: 1, o: song } })));

/**
 * Removes the vote screen while nobody is signed in, as `Root` does when the app shows its error
 * screen.
 */
const UnlessSetAside = ({ children }: { children: ReactNode }) =>
  useAppSelector((state) => !!currentUser(state)) && children;

/**
 * Opens the vote screen. During lockdown, it also shows at the paths of other screens: "/quiz"
 * stands for these. The vote screen stays mounted as long as the path is "/quiz" or one of its own.
 * Any other path closes it.
 */
function openScreen(onStage: number) {
  startFakeServices(() => ({}));
  signIn();
  globalStore.dispatch(getLineupSuccess(lineupFile()));
  globalStore.dispatch(getFeaturesSuccess(unchecked({ startorder: 1 })));
  // The song must be on stage before the path leads to the vote screen, because the hook's first
  // state is made from it.
  putsOnStage(onStage);
  const wrapper = ({ children }: { children: ReactNode }) => (
    <StoreProvider store={globalStore}>
      <AppRouter>
        <UnlessSetAside>
          <Routes>
            {['/vote/start', '/vote/:entryId', '/vote', '/quiz'].map((path) => (
              <Route key={path} path={path} element={children} />
            ))}
            <Route path="*" element={null} />
          </Routes>
        </UnlessSetAside>
      </AppRouter>
    </StoreProvider>
  );
  // `start` follows the path in every render. After a move from "/vote/start" to "/vote" it is
  // false, while the hook's `route.start` still tells where the viewer came from.
  const useScreen = () => useVotePages(useLocation().pathname === '/vote/start');
  const { result } = renderHook(useScreen, { wrapper });
  const goes = (path: string) => act(() => getHistory().navigate?.(path));
  act(() => getHistory().startAnew?.());
  goes('/vote/start');
  // These functions look up `result.current` when they are called, since each render replaces it.
  // While another path has unmounted the hook, it still holds the last state.
  return {
    shown: () => result.current.pages.isOpen && result.current.pages.current,
    /**
     * Whether the song's page was opened from the list, so that the phone's back button leads
     * there.
     */
    isAboveList: () => result.current.pages.hasSlidIn,
    opens: (song: number) => act(() => result.current.open(song)),
    closes: () => act(() => result.current.back()),
    goes,
    goesBack: () => act(() => getHistory().navigate?.(-1)),
  };
}

// With 0 on stage, the id in the path alone must open the page. The first link also leaves a page
// opened from the list, where "/vote" without an id would close it.
test.each([101, 0])('a link to a song leads there from every page, with %i on stage', (onStage) => {
  const screen = openScreen(onStage);
  screen.opens(102);
  for (const song of [103, 102, 103]) {
    screen.goes(`/vote/${song}`);
    expect(screen.shown()).toBe(song);
  }
});

test('the button in the bar leads to the song on stage, and from a page of the list back to it', () => {
  const screen = openScreen(101);
  screen.goes('/vote');
  expect(screen.shown()).toBe(101);
  screen.goes('/vote/start');
  screen.opens(102);
  // Now a page is open that was opened at "/vote/start", so the same path that led to 101 before
  // closes it.
  screen.goes('/vote');
  expect(screen.shown()).toBe(false);
});

test.each(['/friend/vera', '/vote/start', '/vote/103'])(
  'going back from %s leads to the song that was open, and from there where it did',
  (path) => {
    const screen = openScreen(101);
    screen.opens(102);
    screen.goes('/feed');
    // A second visit with its own history entry. Here 102 is opened from the page of 101 and not
    // from the list, so this entry keeps `isFromList` as false, while the first visit has kept
    // true.
    screen.goes('/vote');
    screen.opens(102);
    screen.goes(path);
    // Another song on stage shows that the kept song goes before it.
    putsOnStage(103);
    screen.goesBack();
    expect([screen.shown(), screen.isAboveList()]).toEqual([102, false]);
    screen.goesBack();
    // The first of these two steps only reaches "/feed", the second the visit in which 102 was
    // opened from the list.
    screen.goesBack();
    expect([screen.shown(), screen.isAboveList()]).toEqual([102, true]);
  },
);

test('a new visit, a list that was left and another competition know no open song', () => {
  const screen = openScreen(101);
  screen.opens(102);
  screen.closes();
  screen.goes('/feed');
  screen.goesBack();
  expect(screen.shown()).toBe(false);
  screen.goes('/vote');
  screen.opens(102);
  // The path is the same but the history entry is new, so nothing is kept for it. The visit before
  // didn't start at the list either, so the song on stage opens.
  screen.goes('/vote');
  expect(screen.shown()).toBe(101);
  screen.opens(102);
  screen.goes('/feed');
  // The kept 102 isn't in the order of competition 2, so it is passed over and the song on stage
  // decides.
  putsOnStage(201, 2);
  screen.goesBack();
  expect([screen.shown(), screen.isAboveList()]).toEqual([201, false]);
});

test('after a failure that covers the app, the song that was open is there again', () => {
  const screen = openScreen(101);
  screen.opens(102);
  screen.goes('/feed');
  screen.goesBack();
  // Replaces the 102 that was kept for this history entry.
  screen.opens(103);
  // This unmounts the hook while the path and its key stay. Its state is lost, so after the return
  // the song can only come from what was kept for the key.
  act(() => globalStore.dispatch(putUserInNether()));
  act(() => globalStore.dispatch(reviveUser()));
  expect(screen.shown()).toBe(103);
});

test('a restart leads to the song that is open or to the list, and never from another page to the vote', () => {
  const screen = openScreen(101);
  screen.goes('/vote');
  expect(reopeningPath()).toBe('/vote/101');
  screen.opens(102);
  // The path is still "/vote", which after a restart would lead to 103. So the open page has to be
  // named by its id.
  putsOnStage(103);
  expect(reopeningPath()).toBe('/vote/102');
  screen.closes();
  expect(reopeningPath()).toBe('/vote/start');
  // The hook is still mounted here, but the path isn't one of its own and is handed on unchanged.
  screen.goes('/quiz');
  expect(reopeningPath()).toBe('/quiz');
});
