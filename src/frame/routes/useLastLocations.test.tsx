/*
 * Records what the hook returns at each drawing while the router moves through four paths.
 */
import { act, renderHook } from '@testing-library/react-native';
import { MemoryRouter, useLocation, useNavigate } from 'react-router';

import { newVideoStarting } from '@/core/life/appEvents';
import { useLastLocations } from './useLastLocations';

test('a screen sees first where the viewer came from, and every move stops the videos', () => {
  const stopped = jest.fn();
  newVideoStarting.add(stopped);
  const drawn: string[] = [];
  const { result } = renderHook(
    () => {
      const paths = useLastLocations();
      drawn.push(`${useLocation().pathname}: ${paths}`);
      return useNavigate();
    },
    { wrapper: MemoryRouter },
  );
  // The last path comes twice, to show that a repeated visit counts as a move, too.
  for (const path of ['/vote', '/account', '/groups/7', '/groups/7']) {
    act(() => result.current(path));
  }
  // Each move draws twice: first with the old list, then with the new path added and the oldest of
  // three dropped.
  expect(drawn.slice(-4)).toEqual([
    '/groups/7: /,/vote,/account',
    '/groups/7: /vote,/account,/groups/7',
    '/groups/7: /vote,/account,/groups/7',
    '/groups/7: /account,/groups/7,/groups/7',
  ]);
  // Five calls: one for the first page and four for the moves.
  expect(stopped.mock.calls).toEqual(Array(5).fill([-1000]));
});
