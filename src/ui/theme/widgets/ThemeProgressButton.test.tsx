/*
 * Checks that a progress button whose content is a bare view can still be found by its role and
 * its `aria-label`.
 */
import { render, screen } from '@testing-library/react-native';
import { View } from 'react-native';

import { StoreProvider } from '@/core/store/StoreProvider';
import { unchecked } from '@/core/values/unchecked';
import { ThemeProgressButton } from './ThemeProgressButton';

/**
 * Just enough of a store to draw the button. Its state never changes, so `subscribe` only returns
 * an unsubscriber that does nothing.
 */
const store = {
  getState: () => ({ user: { users: {} } }),
  subscribe: () => () => undefined,
  dispatch: () => undefined,
};

test('a progress button without a text is known by its label', () => {
  render(
    <StoreProvider store={unchecked(store)}>
      <ThemeProgressButton aria-label="Spara" notText={{}} onPress={() => undefined}>
        <View />
      </ThemeProgressButton>
    </StoreProvider>,
  );
  expect(screen.getByRole('button', { name: 'Spara' })).toBeTruthy();
});
