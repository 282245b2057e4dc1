import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { MemoryRouter, Route, Routes, useLocation, useNavigate } from 'react-router';

import { startFakeServices } from '@/app/testing/fakeServices';
import { getStateSuccess } from '@/core/contest/appActions';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { getLineupSuccess } from '@/lineup/state/lineupSlice';
import { lineupFile } from '@/lineup/state/testSeason';
import { useVotePages } from './useVotePages';

/** The vote screen stays mounted while its path changes. */
function openScreen(onStage: number) {
  startFakeServices(() => ({}));
  globalStore.dispatch(getLineupSuccess(lineupFile()));
  globalStore.dispatch(getStateSuccess({ c: { s: 5, c: 1, l: 1, o: onStage } }));
  const wrapper = ({ children }: { children: ReactNode }) => (
    <StoreProvider store={globalStore}>
      <MemoryRouter
        future={{ v7_startTransition: false, v7_relativeSplatPath: false }}
        initialEntries={['/vote/start']}
      >
        <Routes>
          {['/vote/start', '/vote/:entryId', '/vote'].map((path) => (
            <Route key={path} path={path} element={children} />
          ))}
        </Routes>
      </MemoryRouter>
    </StoreProvider>
  );
  const useScreen = () => {
    const { pathname } = useLocation();
    return { ...useVotePages(pathname === '/vote/start'), navigate: useNavigate() };
  };
  const { result } = renderHook(useScreen, { wrapper });
  return {
    shown: () => result.current.pages.isOpen && result.current.pages.current,
    opens: (song: number) => act(() => result.current.open(song)),
    goes: (path: string) => act(() => result.current.navigate(path)),
  };
}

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
  screen.goes('/vote');
  expect(screen.shown()).toBe(false);
});
