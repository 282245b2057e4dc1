/*
 * Runs `useTeasers` against the real store with faked services, and follows one announcement from
 * its first showing through a dismissal to the sign-in of another viewer.
 */
import { act, renderHook } from '@testing-library/react-native';

import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { rootReducer } from '@/app/store/rootReducer';
import { userLoggedOut } from '@/backend/user/userEvents';
import { clearAllNotices, dismissNotice } from '@/core/notices/notices';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { useTeasers } from './useTeasers';

const { dispatch, getState } = globalStore;
const shown = () => getState().notice.stack.map(({ mess }) => mess);

test('a dismissed announcement stays away, but the next viewer sees it', () => {
  const { results } = rootReducer(undefined, { type: 'start' });
  const teasers = [{ body: 'Snart final', link: 'app://' }];
  startFakeServices(() => ({}), { results: { ...results, teasers } });
  signIn('lo');
  renderHook(useTeasers, { wrapper: StoreProvider });
  expect(shown()).toEqual(['Snart final']);
  act(() => void dispatch(dismissNotice(getState().notice.stack[0].id)));
  expect(shown()).toEqual([]);
  act(() => void dispatch(userLoggedOut()));
  // Empties the stack, so that what the last check finds must have been added after it.
  act(() => void dispatch(clearAllNotices()));
  // The teasers are still the same, but another viewer's id resets `seen`, so they no longer count
  // as shown.
  act(() => void signIn('vera'));
  expect(shown()).toEqual(['Snart final']);
});
