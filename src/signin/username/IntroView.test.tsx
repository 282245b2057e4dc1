/*
 * Checks that `IntroView` picks up a username that reaches the store only after the first render.
 */
import { act, render, screen } from '@testing-library/react-native';
import { MemoryRouter } from 'react-router';

import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { profileUpdated } from '@/backend/user/userEvents';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { KeyboardRoot } from '@/device/keyboard/KeyboardRoot';
import { IntroView } from './IntroView';

test('the welcome shows the given name though the profile comes late', () => {
  startFakeServices(() => ({}));
  // No username yet. The birth year makes this an adult, who gets the text field:
  // `getByDisplayValue` finds inputs, not the plain text that a child sees.
  signIn('lo', { birthYear: 1990 });
  render(
    <StoreProvider>
      <MemoryRouter>
        <IntroView />
      </MemoryRouter>
    </StoreProvider>,
    { wrapper: KeyboardRoot },
  );
  act(() => void globalStore.dispatch(profileUpdated({ username: 'GladSkata12' })));
  expect(screen.getByDisplayValue('GladSkata12')).toBeTruthy();
});
