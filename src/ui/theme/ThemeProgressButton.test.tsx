/*
 * Checks that a progress button holding only a view gets its accessible name from `aria-label`.
 */
import { render, screen } from '@testing-library/react-native';
import { View } from 'react-native';
import { Provider } from 'react-redux';

import { ThemeProgressButton } from './ThemeProgressButton';

/**
 * Holds no users and never changes. `subscribe` must still return a function, which React Redux
 * calls to unsubscribe.
 */
const store = {
  getState: () => ({ user: { users: {} } }),
  subscribe: () => () => undefined,
  dispatch: () => undefined,
};

test('a progress button without a text is known by its label', () => {
  render(
    <Provider store={store as never}>
      <ThemeProgressButton aria-label="Spara" notText={{}} onPress={() => undefined}>
        <View />
      </ThemeProgressButton>
    </Provider>,
  );
  expect(screen.getByRole('button', { name: 'Spara' })).toBeTruthy();
});
